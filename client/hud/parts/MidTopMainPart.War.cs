/*
 * Shows the war score and the attack alarm, which take turns: the alarm appears only while the
 * score is hidden. StartWar hides both and registers the handlers. From then on, the event that
 * RuinsBattleDataService sends every second drives OnRuinsBattleOpen, which first switches the
 * score and then calls UpdateAllianceAttackNotice, because the alarm depends on the state of the
 * score. War and Notice are looked up again at each use and are null while their service isn't
 * running.
 */
namespace Ordovan.GameLogic.UI;

// The score of the alliance's war, and the alarm about the last attack on one of the alliance's places.
public sealed partial class MidTopMainPart
{
    /// <summary>How long an alarm is shown after the last news about the attack.</summary>
    const long NoticeSeconds = 21;

    [Child("CityWarGo", Optional = true)]
    SceneObject? mCityWarGo;

    [Child("CityWarGo/Text1", Optional = true)]
    CButton? mMyScore;

    [Child("CityWarGo/Text1", Optional = true)]
    CText? mMyText;

    [Child("CityWarGo/Text2", Optional = true)]
    CButton? mOtherScore;

    [Child("CityWarGo/Text2", Optional = true)]
    CText? mOtherText;

    [Child("CityWarGo/Button", Optional = true)]
    CButton? mBtnWar;

    [Child("AllianceAtkNotice", Optional = true)]
    SceneObject? mNotice;

    [Child("AllianceAtkNotice/Text1", Optional = true)]
    CText? mNoticePlace;

    [Child("AllianceAtkNotice/Text2", Optional = true)]
    CText? mNoticeState;

    [Child("AllianceAtkNotice/Button", Optional = true)]
    CButton? mBtnNotice;

    static WarScoreService? War => API.DataService.Running<WarScoreService>();
    static GuildNoticeData? Notice => API.DataService.Running<AllianceNoticeDataService>()?.mGuildNoticeData;

    void StartWar()
    {
        mCityWarGo?.SetActive(false);
        Click(mMyScore, OnClickMyScore);
        Click(mOtherScore, OnClickmyCityWarOtherScore);
        Click(mBtnWar, OnClickWar);
        mNotice?.SetActive(false);
        Click(mBtnNotice, OnClickAllianceNoticeHandler);
        // In spite of its name, this event comes every second.
        Listen<SpecialEvent, long>(EventDefine.RuinsBattleOpenEvent, OnRuinsBattleOpen);
        // Brings news about an attack to the screen at once instead of with the next tick.
        Listen(EventDefine.AllianceNotice_Change, _ => UpdateAllianceAttackNotice());
    }

    // ---------- score

    /// <summary>Shows the score of the war on the world map, except while the player fights on the island.</summary>
    void OnRuinsBattleOpen(SpecialEvent current, long secondsLeft)
    {
        // Only IslandBattle hides the score. During IslandEntered, before the battle begins, it
        // can still be visible.
        var isVisible = OnWorldMap && War is { Kind: not WarKind.None } && current != SpecialEvent.IslandBattle;
        // This runs every second, so the object is touched only when its state has to change.
        if (mCityWarGo is not null && mCityWarGo.ActiveSelf != isVisible)
            mCityWarGo.SetActive(isVisible);
        if (isVisible)
        {
            ShowScore(mMyText, War?.Own);
            ShowScore(mOtherText, War?.Enemy);
        }
        // Must follow the switch above, because the method reads whether the score is active.
        UpdateAllianceAttackNotice();
    }

    static void ShowScore(CText? text, WarParty? side)
    {
        // A war over a single city has its own wording. The other kinds share the second text.
        var key = War?.Kind == WarKind.SingleCity ? "AllianceActivityPanel009" : "AllianceActivityPanel010";
        if (text is not null && side is not null)
            text.text = API.Text.GetUIString(key, API.Text.GetRegionString(side.Alliance), side.Points);
    }

    static void OnClickWar()
    {
        // Without a war the click does nothing.
        if (War is { Kind: not WarKind.None and var kind })
            AllianceActivityPanelService.OpenWar(forWalls: kind == WarKind.SingleCity);
    }

    static void OnClickMyScore() => GoTo(War?.Own);

    static void OnClickmyCityWarOtherScore() => GoTo(War?.Enemy);

    static void GoTo(WarParty? side)
    {
        // Tile 0 stands for "no place" and is also used when the side is missing. The player then
        // gets a message instead of a jump on the map.
        var tile = side?.Tile ?? 0;
        var (x, y) = PackedTile.Unpack(tile);
        if (tile == 0)
            API.CommonUI.ShowSystemText(API.Text.GetUIString("UIWar_LeaderHomeless"));
        else
            API.GoToTools.GoToTile(x, y);
    }

    // ---------- alarm

    void UpdateAllianceAttackNotice()
    {
        if (mNotice is null)
            return;
        // If the last news came at server time 1000, the alarm is recent up to 1021 and no longer
        // at 1022. A notice with an nMaxDur of 0 never counts.
        var isRecent =
            Notice is { nMaxDur: > 0 } lastNotice
            && GameTime.GetServerTimestamp - lastNotice.lLastUpdateTime <= NoticeSeconds;
        // A layout without the score object counts as a hidden score, so the alarm may still
        // appear.
        var isVisible = isRecent && OnWorldMap && mCityWarGo is not { ActiveSelf: true };
        if (mNotice.ActiveSelf != isVisible)
            mNotice.SetActive(isVisible);
        // The panel has to make room for either of the two, not just for the alarm.
        Helper.GUI.GetPanel<MainPanel>()?.MakeRoomForNotice(isVisible || mCityWarGo is { ActiveSelf: true });
        if (!isVisible || Notice is not { } notice || mNoticePlace is null || mNoticeState is null)
            return;
        // Prefer the name on the map, because the owner may have renamed the town.
        mNoticePlace.text = WorldMapManager.Instance.WorldBuild.GetBuildInfo(notice.nPosX, notice.nPosY)?.Name
            is { Length: > 0 } name
            ? name
            : notice.strNickName;
        // The guards come before the durability: with nCurGuard at 3 the line tells the guards
        // that are left, and once it is 0 it tells the durability.
        mNoticeState.text =
            notice.nCurGuard < 1
                // "Durability"
                ? $"{API.Text.GetUIString("UIRedeploy15")} {Wording.PartOf(notice.nCurDur, notice.nMaxDur)}"
                // "Guards"
                : $"{API.Text.GetUIString("UI_WorldTreasure_06")} {Wording.PartOf(notice.nCurGuard, notice.nMaxGuard)}";
    }

    /// <summary>
    /// Reads the notice at the time of the click, so the jump leads to the place of the latest
    /// attack.
    /// </summary>
    void OnClickAllianceNoticeHandler()
    {
        if (Notice is { } notice)
            API.GoToTools.GoToTile(notice.nPosX, notice.nPosY);
    }

    // ---------- not in use

    static RuinsBattleDataService.CityWar cityWar => (RuinsBattleDataService.CityWar)(War?.Kind ?? WarKind.None);
    /// <summary>
    /// 0 means that there is no tile, as in GoTo.
    /// </summary>
    static int myUID => War?.Own?.Tile ?? 0;
    static int otherUID => War?.Enemy?.Tile ?? 0;
}
