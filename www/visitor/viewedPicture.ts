import { ref } from 'vue'

/** The address of the picture that is shown large; empty when there is none. */
export const viewedPicture = ref('')
