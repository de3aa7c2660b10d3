using RegionState = Ordovan.GameLogic.Service.RegionState;

namespace Ordovan.GameLogic.UI;

// Updates that the parts do themselves.
public sealed partial class MainPanel
{
    MidTopMainPart? MidTop => GetPart<MidTopMainPart>(PartType.MidTop);

    public void UpdateLeftArmyGrid(ArmyInfo? army) => LeftMid?.UpdateLeftArmyGrid(army);

    public void UpdateMarch(MarchInfo march) => RightMid?.UpdateMarch(march);

    /// <summary>Updates the lists of armies on both sides.</summary>
    public void UpdateRereatHandler(ArmyInfo? army)
    {
        RefreshRetreatInfo();
        UpdateLeftArmyGrid(army);
    }

    public void OnShowTask(TaskMainInfo? info1, TaskMainInfo? info2) => LeftBottom?.ShowTask(info1, info2);

    public void ShowTileCount() => MidTop?.ShowTileCount();

    /// <summary>Shows the number of the player's further cities and of their outposts, each with its limit.</summary>
    public void SetCityCount(int count, int countMax, int ExtraCount, int ExtraMax) =>
        MidTop?.SetCityCount(count, countMax, ExtraCount, ExtraMax);

    public void SetResourceInfo(ResourceInfo? info) => RightTop?.SetResourceInfo(info);

    public void SetCapital(CapitalData? data) => RightTop?.SetCapital(data);

    /// <summary>Shows the notice about attacks on the alliance, or hides it if there are none.</summary>
    public void OnGuildAttacted(int guildAttacted) => RightBottom?.OnGuildAttacted(guildAttacted);

    // The minimap reads the colours of regions itself.

    public void SetMapRegionState(RegionState? info) => RightTop?.SetMapRegionState(info);

    public void SetMapRegionStates() => RightTop?.SetMapRegionStates();
}
