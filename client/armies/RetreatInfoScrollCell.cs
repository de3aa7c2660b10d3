/*
 * Fills a row from a RetreatInfoCellData and turns its clicks into map jumps, a network message or
 * a RetreatInfoCell_Selected event. Init registers the handlers, which read Row at the time of the
 * click and so follow whatever SetData gave the cell last. SetData also stores whether the army is
 * returning, which decides both the button's label and what OnClickRetreat does. The cell doesn't
 * call an army back itself, it only raises the event.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>A row with an army, and a button that calls the player's own army home.</summary>
[Layout("RetreatInfoScrollCell")]
public sealed class RetreatInfoScrollCell : ScrollCellBase
{
    public const int RetreatInfoCell_Selected = 1001;

    static readonly Color friend = new(1, 1, 1);
    static readonly Color enemy = new(1, 0.4f, 0.35f);

    [Child("Hero/Image")]
    CPhotoImage mImageRetreat = null!;

    [Child("Hero/AutoState")]
    SceneObject mAutoStateGo = null!;

    [Child("Hero/AutoState/Txt")]
    CText mAutoStateTxt = null!;

    [Child("CancelAutoBtn")]
    CButton mBtnCancelAuto = null!;

    [Child("Hero/HP")]
    CText mTextHPRetreat = null!;

    [Child("Hero/State")]
    CText mTextStateRetreat = null!;

    [Child("Hero/Name")]
    CText mTextName = null!;

    [Child("From/pos")]
    CText mTextStartPosRetreat = null!;

    [Child("From")]
    CButton mBtnFrom = null!;

    [Child("Goto/pos")]
    CText mTextEndPosRetreat = null!;

    [Child("Goto")]
    CButton mBtnGoto = null!;

    [Child("BackButton")]
    CButton mBtnRetreat = null!;

    [Child("BackButton/Name (2)")]
    CText mTextRetreat = null!;

    bool returning;

    RetreatInfoCellData? Row => m_data as RetreatInfoCellData;
    bool IsMine => Row?.relation == MarchInfo.Relation.REL_TYPE_MINE;

    public override void Init()
    {
        base.Init();
        mBtnFrom.Clicked.Add(() => Show(Row?.verStartPos));
        mBtnGoto.Clicked.Add(() => Show(Row?.verEndPos));
        mBtnRetreat.Clicked.Add(OnClickRetreat);
        mBtnCancelAuto.Clicked.Add(() =>
            Helper.Net.Send(MapOrders.CS_SUB_MSG_CANCEL_AUTO_MARCH, Row?.strArmyUID ?? "")
        );
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        // Without a row, the widgets and the returning flag keep their former values.
        if (Row is not { } row)
            return;
        returning = row.GetArmyInfoState() == ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_RETURN;
        // Hide who goes to a hidden island.
        var hidden = Hidden(row.verEndPos);
        var hostile = row.relation is MarchInfo.Relation.REL_TYPE_ENEMY or MarchInfo.Relation.REL_TYPE_ALERT_ENEMY;
        mImageRetreat.SetTexture(hostile || row.strPic.Length == 0 ? "default" : row.strPic);
        mImageRetreat.Color = hostile ? enemy : friend;
        mTextName.text =
            IsMine ? row.strName
            : hidden ? API.Text.GetUIString("UI_QuestionMask")
            : row.playerName;
        mTextHPRetreat.text = API.Text.GetUIString("UIChooseArmy7", IsMine ? row.nSoldierCount : "???");
        mTextStateRetreat.text = row.StateText;
        mTextStartPosRetreat.text = row.verStartPos == default ? "???" : Write(row.verStartPos);
        mTextEndPosRetreat.text = Write(row.verEndPos);
        var auto = row.armyInfo is { } army
            ? API.DataService.Running<ArmyInfoService>()?.GetArmyAutoState(army.strUID)
            : null;
        // auto is null without an ArmyInfo or a running service. Comparing null gives false, so
        // the army then counts as not repeating.
        var isRepeating = auto > AutoArmyState.AS_NONE;
        (mBtnRetreat.Meaning, mBtnCancelAuto.Meaning) = ((row.strArmyUID, returning), row.strArmyUID);
        mAutoStateGo.SetActive(isRepeating);
        mBtnCancelAuto.Owner.SetActive(isRepeating);
        mAutoStateTxt.text = API.Text.GetUIString(
            auto switch
            {
                AutoArmyState.AS_FIGHT => "UI_AutoExpedition",
                AutoArmyState.AS_SWEEP => "UI_AutoSaoDang",
                _ => "UIRedeploy59",
            }
        );
        // A repeating army shows the cancel button instead. Otherwise the player's own army must
        // be returning or have nCanWithdraw 0: with 1, it has no button on the way out but gets
        // one on the way back. Another player's army has the button unless its goal is hidden.
        mBtnRetreat.Owner.SetActive(!isRepeating && (IsMine ? returning || row.nCanWithdraw == 0 : !hidden));
        mTextRetreat.text = API.Text.GetUIString(
            !IsMine ? "MainPanel_Look"
            : returning ? "MainPanel_ReturnIng"
            : "MainPanel_Return"
        );
    }

    void OnClickRetreat()
    {
        // Another player's army raises the event at once, an own army that isn't returning does so
        // through Spending.Send, and a returning one asks the player first.
        if (!IsMine || !returning)
        {
            // Block the button until the army's state has changed.
            if (IsMine)
                Spending.Send(mBtnRetreat.Owner, () => Row?.GetArmyInfoState(), Order);
            else
                Order();
            return;
        }
        // Keeps the row of this click, so that the question and its answer stay with this army
        // even if SetData gives the cell another one meanwhile.
        var row = Row;
        // The question closes if the army arrives before the player has answered.
        Spending.Ask(
            API.Text.GetUIString("MainPanel_ReturnWarning", API.Text.GetGameConfigString("MarchArmyRetreat")),
            () => row?.GetArmyInfoState(),
            () => Raise(RetreatInfoCell_Selected, row, 1)
        );
    }

    void Order() => Raise(RetreatInfoCell_Selected, Row);

    static void Show(Vector2? tile)
    {
        // A null tile or a coordinate of at most 0.1 does nothing, so a click on an unknown start
        // at 0,0 has no effect.
        if (tile is { X: > 0.1f, Y: > 0.1f } place)
            API.GoToTools.GoToTile((int)place.X, (int)place.Y);
    }

    static string Write(Vector2 tile) =>
        Hidden(tile)
            ? $"{API.Text.GetUIString("UI_QuestionMask")},{API.Text.GetUIString("UI_QuestionMask")}"
            : Wording.Place((int)tile.X, (int)tile.Y);

    /// <summary>
    /// The casts drop the fraction: 12.7, 5.2 is looked up as tile 12, 5.
    /// </summary>
    static bool Hidden(Vector2 tile) => RuinsBattleDataService.IsHidden((int)tile.X, (int)tile.Y);
}
