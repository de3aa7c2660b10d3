namespace Ordovan.GameLogic.UI;

/// <summary>
/// The window of a keep or tower where robbers live: who holds it, what it contains, and whether the player can send an
/// army there now.
/// </summary>
[Layout("WildBuildPanel")]
public sealed class WildBuildPanel : FoundTreasurePanel
{
    [Child("Area/NpcInfo/BelongTo")]
    CText mBelongToText = null!;

    [Child("Area/Attack/Text")]
    CText mAttackBtnTxt = null!;

    WorldBuildInfo? mBuildInfo;

    /// <summary>The server's last answer about the building, or null before the first one.</summary>
    WildBuildingState? state;

    // Robbers have the same armies as the guards of great treasures.
    public override int GuardArmy =>
        mBuildInfo is { } build
            ? DSerMgr.Ins.GetCityNpcRandConfigId((int)CityType.CONF_CITY_TYPE_BIG_TREASURE, build.Level)
            : 0;

    bool IsMine => mBuildInfo is { PlayerUID.Length: > 0 } build && build.PlayerUID == API.Role.UniqueId;

    /// <summary>Whether the player or a member of their alliance holds the building.</summary>
    public bool IsOurs => IsMine || mBuildInfo is { } build && ClickedPlace.IsOwnAlliance(build.AllianceName);

    /// <summary>Whether the building is a tower, and not a keep.</summary>
    bool IsTower =>
        mBuildInfo?.CityType
            is CityType.CONF_CITY_TYPE_WILD_BUILDING_Shitoucity
                or CityType.CONF_CITY_TYPE_WILD_BUILDING_XLY;

    public override void OnShow(VarStore? varStore)
    {
        mBuildInfo = varStore?.Get<WorldBuildInfo>();
        if (
            mBuildInfo is { } build
            && Tables.Get<DPersonalBuildInfoSer>()?.GetBuildConfig((int)build.CityType) is { } kind
            && kind.GetLvInfo(build.Level) is { } level
        )
            Show(
                new(
                    build.ServerX,
                    build.ServerY,
                    kind.Name,
                    build.Level,
                    kind.BuildingDesc,
                    level.RewardID,
                    MapSprites.GetSheet(MapSprites.Cities).GetValueOrDefault("Estate_" + level.UITexture)
                )
            );
        ShowState();
        base.OnShow(varStore);
    }

    protected override void ShowPermission(TileDetailInfo detail) => ShowState();

    /// <summary>Handles the server's answer to whether the player can attack the building.</summary>
    public void FreshOccupation(WildBuildingState newState)
    {
        state = newState;
        ShowState();
    }

    /// <summary>Shows who holds the building, and whether the player can send an army there now.</summary>
    void ShowState()
    {
        // The building may have a new holder since the window was opened.
        if (mBuildInfo is { } build)
            mBuildInfo = WorldMapManager.Instance?.WorldBuild.GetBuildInfo(build.ServerX, build.ServerY) ?? build;
        mBelongToText.text = mBuildInfo is { PlayerName.Length: > 0 } held
            ? API.Text.GetUIString("Redeploy_Tip_ResourceDesc8", held.PlayerName) // "Held by {0}"
            : "";
        // "Send troops" / "Attack"
        mAttackBtnTxt.text = API.Text.GetUIString(IsOurs ? "UIRedeploy2" : "RedeployButton10");
        var canAttack = state?.Result == WildIslandFightResult.ISLAND_FIGHT_RESULT_SUCCESS;
        SetAllowed(IsOurs || canAttack, state is null ? "" : GetHint(state));
    }

    /// <summary>
    /// Returns what an attack would bring, why the player can't attack the building, or how long they still hold it.
    /// Empty if another member of the alliance holds it.
    /// </summary>
    string GetHint(WildBuildingState state)
    {
        if (IsOurs && !IsMine)
            return "";
        // Check this first: if somebody else holds the building, the player couldn't attack it afterwards either.
        if (!IsMine && API.Role.LandLimit == LandLimit.HasEnoughLand)
            return API.Text.GetUIString("StaticsFontColorRed", API.Text.GetStringPlus(MarchRefusals.HasEnoughLand));
        var secondsHeld = state.HeldUntil - GameTime.GetServerTimestamp;
        if (secondsHeld > 0)
        {
            var timeLeft = API.Text.GetUIString("UI_WildBuild_Reward4", GetTimeStr(secondsHeld)); // "{0} to go."
            if (IsMine)
                return API.Text.GetUIString("UI_WildBuild_Reward2") + timeLeft; // "You hold this place."
            var isHeldByPlayer = mBuildInfo?.PlayerUID.Length > 0;
            return API.Text.GetUIString("UI_WildBuild_Reward6") // "Somebody got here first."
                + (isHeldByPlayer ? API.Text.GetUIString("UI_WildBuild_Reward7") : timeLeft); // "Another player holds…"
        }
        if (state.SecondsToWait > 0)
            // "The robbers are on their guard for {0}."
            return API.Text.GetUIString("UI_WildBuild_Reward1", GetTimeStr(state.SecondsToWait));
        // "Drive the robbers out to win their hoard, and hold the tower for a day." / "… the place for a day."
        return API.Text.GetUIString(IsTower ? "UI_WildBuild_Reward3" : "UI_WildBuild_Reward5");
    }

    protected override string StandingOrderKey => IsOurs ? "UIRedeploy59" : base.StandingOrderKey; // "On watch"

    static string GetTimeStr(long time) => Wording.DurationToTheMinute(time);
}
