global using static ArtTool.Models.Placing;
// Eight numbers that the processor calculates with in a single step. See Simd.
global using V = System.Runtime.Intrinsics.Vector256<float>;
