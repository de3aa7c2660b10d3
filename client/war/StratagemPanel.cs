namespace Ordovan.GameLogic.UI;

/// <summary>The stratagems that the player can choose from, with a button for a random one.</summary>
[Layout("StratagemPanel")]
public sealed class StratagemPanel : IPanel
{
    /// <summary>Raised with the id of the stratagem that the player has chosen.</summary>
    public const int CLICK_ITEM_OK = 1001;

    /// <summary>Raised when the player leaves the choice of the stratagem to chance.</summary>
    public const int CLICK_ITEM_RANDOM = 1002;

    [Child("CondScroll")]
    LoopVerticalScrollRect mRect = null!;

    [Child("UIFrame/btnClose")]
    CButton mCloseBtn = null!;

    [Child("UIFrame/BtnRandom")]
    CButton mRandomBtn = null!;

    public override void OnStart()
    {
        base.OnStart();
        mCloseBtn.Clicked.Add(Close);
        mRandomBtn.Clicked.Add(() => Raise(CLICK_ITEM_RANDOM));
        mRect.SetCellClass<StratagemCell>();
        Forward(mRect, CLICK_ITEM_OK);
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        var isAttack = varStore?.Get<StratagemPanelService.Arguments>() is null;
        mRect.SetObjectsToFill(Tables.Get<DStratagemWarSer>()?.GetDStratagemWarInfo(isAttack) ?? []);
        mRect.RefillCells();
        ShowRunning();
    }

    public void ShowRunning()
    {
        mRandomBtn.LooksDisabled = StratagemCell.Running is not null;
        mRect.RefreshCells();
    }
}

[Layout("StratagemCell")]
public sealed class StratagemCell : ScrollCellBase
{
    const int RandomOnly = 1;

    /// <summary>The strength of walls without a stratagem, in percent.</summary>
    const int UsualWalls = 100;

    public static StratagemStateData? Running => API.UIService.Running<StratagemPanelService>()?.Running;

    [Child("Name/Text")]
    CText mNameTxt = null!;

    [Child("Time/Text")]
    CText mTimeTxt = null!;

    [Child("Content")]
    CText mContentTxt = null!;

    [Child("BtnOk")]
    CButton mOkBtn = null!;

    [Child("ImageRand")]
    SceneObject mRand = null!;

    public override void Init()
    {
        base.Init();
        mOkBtn.Clicked.Add(() =>
        {
            if (m_data is DStratagemWarInfo stratagem)
                Raise(StratagemPanel.CLICK_ITEM_OK, stratagem.ID);
        });
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not DStratagemWarInfo stratagem)
            return;
        mNameTxt.text = API.Text.GetUIString(stratagem.Name);
        ShowContent(stratagem);
        mTimeTxt.text = API.Text.GetUIString("TimeType8", stratagem.Hours);
        mOkBtn.Owner.SetActive(stratagem.RandType != RandomOnly);
        mOkBtn.LooksDisabled = Running is not null;
        mRand.SetActive(stratagem.RandType == RandomOnly);
    }

    /// <summary>
    /// Shows what the stratagem does, with the remaining time if the player's alliance uses it already.
    /// </summary>
    void ShowContent(DStratagemWarInfo stratagem)
    {
        Countdown.End(mContentTxt);
        var description = API.Text.GetUIString(stratagem.Desc, Math.Abs(stratagem.Walls - UsualWalls));
        mContentTxt.text = description;
        if (Running is { } used && used.stragemID == stratagem.ID)
            Countdown.Start(
                mContentTxt,
                used.End,
                () => mContentTxt.text = description,
                left =>
                    mContentTxt.text =
                        $"{description}\n{API.Text.GetUIString("UI_Stratagem_InForce", Countdown.Write(left))}"
            );
    }
}
