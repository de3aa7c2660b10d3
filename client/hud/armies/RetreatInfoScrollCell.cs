namespace Ordovan.GameLogic.UI;

/// <summary>
/// A row with an army. Its button calls the player's own army home, withdraws one that is already returning, or shows
/// the owner of another army.
/// </summary>
[Layout("RetreatInfoScrollCell")]
public sealed class RetreatInfoScrollCell : ScrollCellBase
{
    /// <summary>
    /// Raised when the player calls an army home, or wants to know the owner of another army. Values: its <see
    /// cref="RetreatInfoCellData"/>, and whether the army is to be withdrawn: home immediately, but with losses.
    /// </summary>
    public const int RetreatInfoCell_Selected = 1001;

    static readonly Color friendColor = Colors.White;
    static readonly Color enemyColor = new(1, 0.4f, 0.35f);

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

    bool isReturning;

    RetreatInfoCellData? Row => m_data as RetreatInfoCellData;
    bool IsMine => Row?.relation == MarchInfo.Relation.REL_TYPE_MINE;

    public override void Init()
    {
        base.Init();
        mBtnFrom.Clicked.Add(() => ShowOnMap(Row?.verStartPos));
        mBtnGoto.Clicked.Add(() => ShowOnMap(Row?.verEndPos));
        mBtnRetreat.Clicked.Add(OnClickRetreat);
        mBtnCancelAuto.Clicked.Add(() =>
        {
            if (Row is { } army)
                ArmyInfoService.EndStandingOrder(army.strArmyUID);
        });
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (Row is not { } row)
            return;
        isReturning = row.GetArmyInfoState() == ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_RETURN;
        // Hide whose army is on a hidden island or goes there.
        var isHidden = IsHidden(row.verEndPos);
        var isHostile = row.relation is MarchInfo.Relation.REL_TYPE_ENEMY or MarchInfo.Relation.REL_TYPE_ALERT_ENEMY;
        mImageRetreat.SetTexture(isHostile || row.strPic.Length == 0 ? "default" : row.strPic);
        mImageRetreat.Color = isHostile ? enemyColor : friendColor;
        mTextName.text =
            IsMine ? row.strName
            : isHidden ? API.Text.GetUIString("UI_QuestionMask")
            : row.playerName;
        // "{0} soldiers"
        mTextHPRetreat.text = API.Text.GetUIString("UIChooseArmy7", IsMine ? row.nSoldierCount : "???");
        mTextStateRetreat.text = row.StateText;
        mTextStartPosRetreat.text = row.verStartPos == default ? "???" : FormatPosition(row.verStartPos);
        mTextEndPosRetreat.text = FormatPosition(row.verEndPos);
        var standingOrder =
            row.armyInfo is { } army && API.DataService.Running<ArmyInfoService>() is { } armies
                ? StandingOrderKind.Of(armies.GetArmyAutoState(army.strUID))
                : null;
        mBtnRetreat.Meaning = (row.strArmyUID, isReturning);
        mBtnCancelAuto.Meaning = row.strArmyUID;
        mAutoStateGo.SetActive(standingOrder is not null);
        mBtnCancelAuto.Owner.SetActive(standingOrder is not null);
        if (standingOrder is not null)
            mAutoStateTxt.text = API.Text.GetUIString(MarchKind.Of(standingOrder.Order).Title);
        var canClick = IsMine ? isReturning || row.armyInfo?.CanBeCalledHome != false : !isHidden;
        mBtnRetreat.Owner.SetActive(standingOrder is null && canClick);
        mTextRetreat.text = API.Text.GetUIString(
            !IsMine ? "MainPanel_Look"
            : isReturning ? "MainPanel_ReturnIng"
            : "MainPanel_Return"
        );
    }

    void OnClickRetreat()
    {
        if (Row is not { } row)
            return;
        if (!IsMine)
            RaiseSelected(withdraws: false);
        // Block the button until the army's state has changed.
        else if (!isReturning)
            SingleRequest.Send(mBtnRetreat.Owner, () => Row?.GetArmyInfoState(), () => RaiseSelected(withdraws: false));
        // The question closes if the army arrives before the player has answered.
        else
            SingleRequest.Ask(
                "MainPanel_ReturnIng",
                API.Text.GetUIString(
                    "MainPanel_ReturnWarning",
                    API.Text.GetGameConfigString(ArmyRules.WithdrawalLossSetting)
                ),
                IsStillReturning,
                () => RaiseSelected(withdraws: true)
            );

        void RaiseSelected(bool withdraws) => Raise(RetreatInfoCell_Selected, row, withdraws);

        // The row isn't updated any more when the army has arrived, so look the army up. After a reconnect it is missing
        // for a moment.
        bool IsStillReturning() =>
            API.DataService.Running<ArmyInfoService>()?.GetArmyInfoByUID(row.strArmyUID)?.GetMoveStatus()
                is null
                    or ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_RETURN;
    }

    static void ShowOnMap(Vector2? tile)
    {
        if (tile is { X: > 0.1f, Y: > 0.1f } position)
            API.GoToTools.GoToTile((int)position.X, (int)position.Y);
    }

    static string FormatPosition(Vector2 tile) =>
        IsHidden(tile)
            ? $"{API.Text.GetUIString("UI_QuestionMask")},{API.Text.GetUIString("UI_QuestionMask")}"
            : Wording.Place((int)tile.X, (int)tile.Y);

    static bool IsHidden(Vector2 tile) => Island.IsHidden((int)tile.X, (int)tile.Y);
}
