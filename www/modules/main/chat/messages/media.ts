export { saveAsFile, viewImage, viewVideo } from '../../viewers'
