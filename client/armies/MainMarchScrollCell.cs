/*
 * Fills one row from a group of armies, showing only the group's first army: its name, tint,
 * status picture and remaining time. SetData redraws the row whenever it is given data, while Init
 * hooks up the button, whose click sends the row's data upwards as a bubbling event for a listener
 * to handle.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>A row of the main screen's list of armies.</summary>
[Layout("MainMarchScrollCell")]
public sealed class MainMarchScrollCell : ScrollCellBase
{
    public const int MainMarchCell_Selected = 1001;

    static readonly Color own = new(1, 1, 1), enemy = new(1, 0.45f, 0.4f);

    [Child("Button")] CButton mButton = null!;
    [Child("Button")] CImage imageBg1 = null!;
    [Child("Button/Text")] CText mName = null!;
    [Child("Button/Time")] CText mTime = null!;
    [Child("Button/Image")] CImage image = null!;
    [Child("Button/Image (1)")] CImage imageBg = null!;
    [Child("Button/Selected")] SceneObject objFight = null!;

    public override void Init()
    {
        base.Init();
        // m_data is read at the moment of the click, not here, so one handler serves whatever data
        // the row holds by then.
        mButton.Clicked.Add(() => DispatchEvent(new BubbleEvent(MainMarchCell_Selected, VarStores.Of(m_data))));
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        // Ended before any early return, so that a countdown for the previous army can't go on
        // writing into this row.
        Countdown.End(mTime);
        mTime.text = "";
        // Null, another type or an empty list stops here, with only the time cleared.
        if (value is not ArmyPosArrData { leftArmyList: [var army, ..] } group) return;
        var hostile = army.relation is MarchInfo.Relation.REL_TYPE_ENEMY or MarchInfo.Relation.REL_TYPE_ALERT_ENEMY;
        // A hostile group of 3 led by "Wolf" reads "Wolf×3"; others show the name alone.
        mName.text = hostile ? $"{army.armyName}×{group.GetCount()}" : army.armyName;
        imageBg.Color = imageBg1.Color = hostile ? enemy : own;
        objFight.SetActive(army.highlight);
        image.ChangeSprite(PictureOf(army.STATUS));
        // With an endTime of 0 the time stays blank.
        if (army.endTime > 0) Countdown.Start(mTime, army.endTime);
    }

    /// <summary>
    /// Statuses without a picture of their own count as moving.
    /// </summary>
    static string PictureOf(ARMY_DYNAMIC_STATUS status) => status switch
    {
        ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_RETURN => "UI_Main_March_Back",
        ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_DEFEND => "UI_BuildFunc_Garrison",
        ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_BUILD => "UI_BuildFunc_Build",
        ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_PRE_FIGHT or ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_FIGHT_CD => "UI_Main_March_DrawWait",
        ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_FIGHT or ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_YANWU => "UI_Main_March_Battle",
        ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_COLLECT => "UI_BuildFunc_Hand",
        ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_DRILL => "UI_InnerBuildFunc_Army",
        ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_SEARCH => "UI_BuildFunc_Extend",
        _ => "UI_Main_March_OnMoving",
    };
}
