namespace Ordovan.GameLogic.UI;

/// <summary>
/// The window of a keep or tower where robbers live: who holds it, what it contains, and whether the player can send an
/// army there now.
/// </summary>
[Layout("WildBuildPanel")]
public sealed class WildBuildPanel() : FoundTreasurePanel("WildBuildPanel")
{
    [Child("Area/NpcInfo/BelongTo")]
    CText mBelongToText = null!;

    [Child("Area/Attack/Text")]
    CText mAttackBtnTxt = null!;

    WorldBuildInfo? mBuildInfo;

    // Whether the player can send an army to the building, and what the window says about it. The server answers this
    // with a WildBuildingState.
    bool canMarch;
    string hint = "";

    public override int GuardArmy =>
        mBuildInfo is { } build
            ? DSerMgr.Ins.GetCityNpcRandConfigId((int)CityType.CONF_CITY_TYPE_BIG_TREASURE, build.Level)
            : 0;

    bool IsMine => mBuildInfo is { PlayerUID.Length: > 0 } build && build.PlayerUID == API.Role.UniqueId;

    /// <summary>Whether the player or a member of their alliance holds the building.</summary>
    public bool IsOurs =>
        IsMine || mBuildInfo is { AllianceName.Length: > 0 } build && build.AllianceName == API.Role.GuildName;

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
        ShowHolder();
        base.OnShow(varStore);
    }

    void ShowHolder()
    {
        mBelongToText.text = mBuildInfo is { PlayerName.Length: > 0 } build
            ? API.Text.GetUIString("Redeploy_Tip_ResourceDesc8", build.PlayerName) // "Held by {0}"
            : "";
        // "Send troops" / "Attack"
        mAttackBtnTxt.text = API.Text.GetUIString(IsOurs ? "UIRedeploy2" : "RedeployButton10");
        ShowState();
    }

    /// <summary>
    /// Updates the building's holder. For buildings of robbers, the tile's details don't decide whether the player can
    /// attack, see <see cref="FreshOccupation"/>.
    /// </summary>
    protected override void ShowPermission(TileDetailInfo detail)
    {
        if (mBuildInfo is { } build)
            mBuildInfo = WorldMapManager.Instance.WorldBuild.GetBuildInfo(build.ServerX, build.ServerY) ?? build;
        ShowHolder();
    }

    /// <summary>Shows whether the player can attack the building or help its holder, or why they can't.</summary>
    public void FreshOccupation(WildBuildingState state)
    {
        if (!IsOurs && API.Role.LandLimit == LandLimit.HasEnoughLand)
        {
            canMarch = false;
            // "You can't hold any more land. Give some up, or reach a higher level or title."
            hint = API.Text.GetUIString("StaticsFontColorRed", API.Text.GetSysString("map_occupy_msg_1"));
        }
        else
            (canMarch, hint) = GetMarchState(state);
        ShowState();
    }

    (bool CanMarch, string Hint) GetMarchState(WildBuildingState state)
    {
        var isHeldByFriend = IsOurs && !IsMine;
        if (state.Result == WildIslandFightResult.ISLAND_FIGHT_RESULT_SUCCESS)
        {
            var isTower =
                mBuildInfo?.CityType
                is CityType.CONF_CITY_TYPE_WILD_BUILDING_Shitoucity
                    or CityType.CONF_CITY_TYPE_WILD_BUILDING_XLY;
            // "Drive the robbers out to win their hoard,…" / "Drive the robbers out to win their hoard,…"
            var gain = API.Text.GetUIString(isTower ? "UI_WildBuild_Reward3" : "UI_WildBuild_Reward5");
            return (true, isHeldByFriend ? "" : gain);
        }
        var secondsHeld = state.HeldUntil - GameTime.GetServerTimestamp;
        if (secondsHeld < 1)
            return state.SecondsToWait > 0
                // "The robbers are on their guard for {0}."
                ? (false, API.Text.GetUIString("UI_WildBuild_Reward1", GetTimeStr(state.SecondsToWait)))
                : (true, "");
        if (isHeldByFriend)
            return (true, "");
        var timeLeft = API.Text.GetUIString("UI_WildBuild_Reward4", GetTimeStr(secondsHeld)); // "{0} to go."
        if (IsMine)
            return (true, API.Text.GetUIString("UI_WildBuild_Reward2") + timeLeft); // "You hold this place."
        var isHeldByPlayer = mBuildInfo?.PlayerUID.Length > 0;
        return (
            false,
            API.Text.GetUIString("UI_WildBuild_Reward6") // "Somebody got here first."
                + (isHeldByPlayer ? API.Text.GetUIString("UI_WildBuild_Reward7") : timeLeft) // "Another player holds…"
        );
    }

    void ShowState() => SetAllowed(canMarch, hint);

    protected override string AutoOrderKey => IsOurs ? "UIRedeploy59" : base.AutoOrderKey; // "On watch"

    /// <summary>Returns the text for a duration in seconds, to the minute.</summary>
    static string GetTimeStr(long time)
    {
        var span = TimeSpan.FromSeconds(Math.Max(0, time));
        if (span.Days > 0)
            return API.Text.GetUIString("TimeType9", span.Days, span.Hours, span.Minutes); // "{0} d {1} h {2} min"
        if (span.Hours > 0)
            return API.Text.GetUIString("TimeType6", span.Hours, span.Minutes); // "{0} h {1} min"
        return API.Text.GetUIString("TimeType7", Math.Max(1, span.Minutes)); // "{0} min"
    }
}
