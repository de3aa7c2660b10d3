using RegionState = Ordovan.GameLogic.Service.RegionState;

namespace Ordovan.GameLogic.UI;

// Clicks on buttons that the layout doesn't have, and updates that the parts do themselves.
public sealed partial class MainPanel
{
    /// <summary>Meant for a button that opens the heroes and cards from a city. No button raises it.</summary>
    public const int CLICK_INNER_BAG = 292;

    /// <summary>Meant for a button that opens the developers' console from a city. No button raises it.</summary>
    public const int CLICK_INNER_GM = 297;

    /// <summary>
    /// Not in use, because the layout has no button for it: raised when the player opens the daily gifts for logging
    /// in. Players find these gifts among the activities.
    /// </summary>
    public const int CLICK_LOGIN_ACTIVITY = 308;

    /// <summary>
    /// Not in use, because the layout has no button for it: raised when the player wants to send scouts for treasure
    /// in the west. They do so with <see cref="CLICK_RUINS_BATTLE"/>.
    /// </summary>
    public const int CLICK_AMERICA_TREASURE = 320;

    /// <summary>
    /// Not in use, because the layout has no button for it: raised when the player wants to send scouts for treasure
    /// in the south. They do so with <see cref="CLICK_RUINS_BATTLE"/>.
    /// </summary>
    public const int CLICK_OCEANIA_TREASURE = 321;

    void ForwardUnusedEvents()
    {
        ForwardEvents(PartType.RightMid, CLICK_LOGIN_ACTIVITY, CLICK_AMERICA_TREASURE, CLICK_OCEANIA_TREASURE);
        ForwardEvents(PartType.RightBottom, CLICK_INNER_BAG, CLICK_INNER_GM);
    }

    // ---------- updates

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
