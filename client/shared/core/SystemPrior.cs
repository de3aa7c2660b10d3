namespace Ordovan.Core.Helpers;

/// <summary>The priorities of systems. Those with a higher value are updated first.</summary>
public static class SystemPrior
{
    public const int PRIOR_LOW = 1000;
    public const int PRIOR_NORMAL = 2000;
    public const int PRIOR_MIDDLE = 3000;
    public const int PRIOR_HIGH = 4000;
    public const int PRIOR_HIGHEST = 5000;
}
