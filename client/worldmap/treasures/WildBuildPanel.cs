using static Ordovan.GameLogic.Service.WorldSceneService;

namespace Ordovan.GameLogic.UI;

/// <summary>
/// The window of an old keep: who lives there, what they have hoarded, and whether the player can drive them out now.
/// </summary>
[Layout("WildBuildPanel")]
public sealed class WildBuildPanel() : FoundTreasurePanel("WildBuildPanel")
{
    [Child("Area/NpcInfo/BelongTo")]
    CText mBelongToText = null!;

    [Child("Area/Attack/Text")]
    CText mAttackBtnTxt = null!;

    WorldBuildInfo? mBuildInfo;
    string occupation = "";
    bool open;

    public override int GuardArmy =>
        mBuildInfo is { } build
            ? DSerMgr.Ins.GetCityNpcRandConfigId((int)CityType.CONF_CITY_TYPE_BIG_TREASURE, build.Level)
            : 0;

    bool IsMine => mBuildInfo is { PlayerUID.Length: > 0 } build && build.PlayerUID == API.Role.UniqueId;

    /// <summary>Whether the player or a member of their alliance holds it.</summary>
    public bool IsOurs =>
        IsMine || mBuildInfo is { AllianceName.Length: > 0 } build && build.AllianceName == API.Role.GuildName;

    public override void OnShow(VarStore? varStore)
    {
        mBuildInfo = varStore?.GetObject(0) as WorldBuildInfo;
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
                    MapSprites.Of(MapSprites.Cities).GetValueOrDefault("Estate_" + level.UITexture)
                )
            );
        ShowHolder();
        base.OnShow(varStore);
    }

    void ShowHolder()
    {
        mBelongToText.text = mBuildInfo is { PlayerName.Length: > 0 } build
            ? API.Text.GetUIString("Redeploy_Tip_ResourceDesc8", build.PlayerName)
            : "";
        mAttackBtnTxt.text = API.Text.GetUIString(IsOurs ? "UIRedeploy2" : "RedeployButton10");
        ShowState();
    }

    public override void UpdateTileDetail(TileDetailInfo detail)
    {
        base.UpdateTileDetail(detail);
        if (mBuildInfo is { } build)
            mBuildInfo = WorldMapManager.Instance.WorldBuild.GetBuildInfo(build.ServerX, build.ServerY) ?? build;
        ShowHolder();
    }

    /// <param name="nextRestAttackTime">Seconds until the player can attack again.</param>
    /// <param name="heldUntil">When its holder loses it; 0 while nobody holds it.</param>
    public void FreshOccupation(WildIslandFightResult fightResult, long nextRestAttackTime, long heldUntil)
    {
        var left = heldUntil - GameTime.GetServerTimestamp;
        var byFriend = IsOurs && !IsMine;
        var more = API.Text.GetUIString("UI_WildBuild_Reward4", GetTimeStr(left));
        var isTower =
            mBuildInfo?.CityType
            is CityType.CONF_CITY_TYPE_WILD_BUILDING_Shitoucity
                or CityType.CONF_CITY_TYPE_WILD_BUILDING_XLY;
        (occupation, open) =
            fightResult == WildIslandFightResult.ISLAND_FIGHT_RESULT_SUCCESS
                ? (
                    byFriend ? "" : API.Text.GetUIString(isTower ? "UI_WildBuild_Reward3" : "UI_WildBuild_Reward5"),
                    true
                )
            : left < 1
                ? nextRestAttackTime > 0
                        ? (API.Text.GetUIString("UI_WildBuild_Reward1", GetTimeStr(nextRestAttackTime)), false)
                    : ("", true)
            : byFriend ? ("", true)
            : IsMine ? (API.Text.GetUIString("UI_WildBuild_Reward2") + more, true)
            : (
                API.Text.GetUIString("UI_WildBuild_Reward6")
                    + (mBuildInfo?.PlayerUID.Length > 0 ? API.Text.GetUIString("UI_WildBuild_Reward7") : more),
                false
            );
        if (!IsOurs && API.Role.GridAmount >= API.Role.GridMaxAmount)
            (occupation, open) = (
                API.Text.GetUIString("StaticsFontColorRed", API.Text.GetSysString("map_occupy_msg_1")),
                false
            );
        ShowState();
    }

    void ShowState() => Allow(open, occupation);

    protected override string AutoOrderKey => IsOurs ? "UIRedeploy59" : base.AutoOrderKey;

    static string GetTimeStr(long time)
    {
        var span = TimeSpan.FromSeconds(Math.Max(0, time));
        return span.Days > 0 ? API.Text.GetUIString("TimeType9", span.Days, span.Hours, span.Minutes)
            : span.Hours > 0 ? API.Text.GetUIString("TimeType6", span.Hours, span.Minutes)
            : API.Text.GetUIString("TimeType7", Math.Max(1, span.Minutes));
    }
}
