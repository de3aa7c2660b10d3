namespace Ordovan.Core.Helpers;

// Distances on the ground (x and z) and in space. Methods whose name ends with an extra 2 return the squared distance.
public static partial class MathHelper { }
