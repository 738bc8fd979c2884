import { simulator } from '@/platform/simulator.web'
import { navigate } from '@/ui/navigation'

simulator.navigate = (route, params) => navigate(route as never, params as never)
