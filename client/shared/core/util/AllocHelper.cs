using Ordovan.Lanuch.Utils;

namespace Ordovan.Launch.Helpers;

/// <summary>
/// Not in use. Creates collections, arrays, values and objects by type. A capacity below 1 means the default.
/// </summary>
public static partial class AllocHelper { }
