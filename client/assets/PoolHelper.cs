namespace Ordovan.Core.Helpers;

public sealed class PoolHelper : BaseHelper;
