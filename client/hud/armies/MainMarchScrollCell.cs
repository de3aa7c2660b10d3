/*
 * Shows one entry of the army list as a row with name, icon, colours, highlight and countdown.
 * Init connects the button, and SetData then fills the row from an ArmyPosArrData. The first army
 * in that group decides nearly everything shown; the others add only their names, and only when
 * the first is hostile. Trade and army services add details, and the row still fills when they
 * aren't running.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>A row of the main screen's list of armies.</summary>
[Layout("MainMarchScrollCell")]
public sealed class MainMarchScrollCell : ScrollCellBase
{
    /// <summary>Raised when the player clicks the row, with its <see cref="ArmyPosArrData"/>.</summary>
    public const int MainMarchCell_Selected = 1001;

    const string TradeIcon = "UI_MainUI_Research1";
    static readonly Color friendColor = Colors.White;
    static readonly Color enemyColor = new(1, 0.45f, 0.4f);

    [Child("Button")]
    CButton mButton = null!;

    [Child("Button")]
    CImage imageBg1 = null!;

    [Child("Button/Text")]
    CText mName = null!;

    [Child("Button/Time")]
    CText mTime = null!;

    [Child("Button/Image")]
    CImage image = null!;

    [Child("Button/Image (1)")]
    CImage imageBg = null!;

    /// <summary>
    /// Parent of mFights and mWaits, so neither of them is visible while this is inactive.
    /// </summary>
    [Child("Button/Selected")]
    SceneObject objFight = null!;

    [Child("Button/Selected/Fights")]
    SceneObject mFights = null!;

    [Child("Button/Selected/Waits")]
    SceneObject mWaits = null!;

    /// <summary>A spinning ring that marks an army with a standing order.</summary>
    [Child("Button/LoopCircle")]
    SceneObject mAutoLoopEffectPar = null!;

    public override void Init()
    {
        base.Init();
        // Reads m_data at the time of the click, so the event carries the row's current data and
        // not what it held during Init.
        mButton.Clicked.Add(() => Raise(MainMarchCell_Selected, m_data));
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        // Must come before the return below and the check of the end time. Otherwise a row that
        // gets new data without a countdown would keep the previous army's.
        Countdown.End(mTime);
        mTime.text = "";
        // For null, another type or an empty group, only the time is cleared; name, icon and
        // colours stay as they were.
        if (value is not ArmyPosArrData { leftArmyList: [var army, ..] } group)
            return;
        var isHostile = army.relation is MarchInfo.Relation.REL_TYPE_ENEMY or MarchInfo.Relation.REL_TYPE_ALERT_ENEMY;
        mName.text = isHostile
            ? Wording.Armies(army.armyName, [.. group.leftArmyList.Select(static member => member.armyName)])
            : army.armyName;
        imageBg.Color = isHostile ? enemyColor : friendColor;
        imageBg1.Color = imageBg.Color;
        // Highlight armies that fight, and trade orders that need a decision of the player. The red swords are only for
        // fights, because a fleet in a harbour isn't in danger.
        var trade = API
            .DataService.Running<VivuzovedTradeDataService>()
            ?.tradeHouseTaskRecord.GetDataByArmyUID(army.uniqueId);
        // A trade order that needs the player, without a fight, turns on the highlight with mWaits
        // and not mFights. With neither, mWaits is set active too, but its inactive parent hides
        // it.
        objFight.SetActive(army.highlight || trade is { NeedsPlayer: true });
        mFights.SetActive(army.highlight);
        mWaits.SetActive(!army.highlight);
        // An open trade order takes precedence over the icon for the army's status.
        image.ChangeSprite(trade is { IsOpen: true } ? TradeIcon : GetIcon(army.STATUS));
        var armies = API.DataService.Running<ArmyInfoService>();
        var ownArmy = armies?.GetArmyInfoByUID(army.uniqueId);
        mAutoLoopEffectPar.SetActive(
            ownArmy is not null && armies?.GetArmyAutoState(ownArmy.strUID) > AutoArmyState.AS_NONE
        );
        // Only an army that is building and has no end time uses its finish time: with endTime 0
        // and ArmyFinishBuildTime 5000, end is 5000. A marching army with endTime 0 keeps 0.
        var end =
            army.endTime > 0 || army.STATUS != ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_BUILD
                ? army.endTime
                : ownArmy?.ArmyFinishBuildTime ?? 0;
        // An end that is 0 or already reached leaves the time empty.
        if (end > GameTime.GetServerTimestamp)
            Countdown.Start(mTime, end);
    }

    /// <summary>
    /// The trade arm with &gt;= and &lt;= depends on the numeric order of the enum, so a status
    /// numbered between its two bounds gets the trade icon unless an earlier arm matches. A status
    /// that no arm matches gets the moving icon.
    /// </summary>
    static string GetIcon(ARMY_DYNAMIC_STATUS status) =>
        status switch
        {
            ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_RETURN => "UI_Main_March_Back",
            ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_DEFEND => "UI_BuildFunc_Garrison",
            ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_BUILD => "UI_BuildFunc_Build",
            ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_PRE_FIGHT or ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_FIGHT_CD =>
                "UI_Main_March_DrawWait",
            ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_FIGHT or ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_YANWU =>
                "UI_Main_March_Battle",
            ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_COLLECT => "UI_BuildFunc_Hand",
            ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_DRILL => "UI_InnerBuildFunc_Army",
            ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_SEARCH => "UI_BuildFunc_Extend",
            ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_SALVAGE
            or ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_TRADE_SEA_DEFEND => "BuildFunc_Salvage",
            >= ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_TRADE_HOME_TO_SRC
            and <= ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_TRADE_DST_TO_SRC => TradeIcon,
            ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_TRADE_TALK_TASK_SRC_TO_DST
            or ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_TRADE_TALK_TASK_DST_TO_SRC => TradeIcon,
            ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_SINGULARITY => "UI_Study",
            ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_HUNT => "UI_SearchTreasure",
            ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_SECRETS => "UI_SearchSecret",
            ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_ADDRESSING => "UI_SearchAddresss",
            ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_PROBE => "UI_SearchInFog",
            _ => "UI_Main_March_OnMoving",
        };
}
