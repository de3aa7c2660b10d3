namespace Ordovan.GameLogic.Service;

// Another name for a member, which nothing uses yet.
public sealed partial class RegionState
{
    public RegionAds Adscrip => HeldBy;
}
