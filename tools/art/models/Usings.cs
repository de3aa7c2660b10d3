global using static ArtTool.Models.Placing;
global using V = System.Runtime.Intrinsics.Vector256<float>;
