global using V = System.Runtime.Intrinsics.Vector256<float>;
