global using static ArtTool.Models.Placing;
// Eight numbers, which are computed with at once. See Simd.
global using V = System.Runtime.Intrinsics.Vector256<float>;
