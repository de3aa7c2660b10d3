namespace Ordovan.GameLogic.UI;

/// <summary>
/// The window that links the account to a phone number. It has a form for the first number, one that confirms this
/// number again, and one that changes it.
/// </summary>
[Layout("BindPhonePanel")]
public sealed class BindPhonePanel : IPanel
{
    /// <summary>The form that the window shows.</summary>
    public enum PanelState
    {
        None,

        /// <summary>The form that links the account to its first phone number.</summary>
        FirstBind,

        /// <summary>The form that confirms the linked number again.</summary>
        NextBind,

        /// <summary>The form that changes the linked number.</summary>
        ChangeBind,
    }

    [Child("Root/CloseBtn")]
    CButton mCloseBtn = null!;

    [Child("Root/FirstBind")]
    SceneObject mFirstBindObj = null!;

    [Child("Root/NextBind")]
    SceneObject mNextBindObj = null!;

    [Child("Root/ChangeBind")]
    SceneObject mChangeBindObj = null!;

    [Child("Root/AwardScroll")]
    LoopHorizontalScrollRect mRewardList = null!;

    FirstBindSubPanel? mFirstBindSubPanel;
    NextBindSubPanel? mNextBindSubPanel;
    ChangeBindSubPanel? mChangeBindSubPanel;
    PanelState mPanelState;

    public override void OnStart()
    {
        base.OnStart();
        mCloseBtn.Clicked.Add(OnClickCloseBtnHandler);
        mFirstBindSubPanel = new(mFirstBindObj);
        mNextBindSubPanel = new(mNextBindObj);
        mChangeBindSubPanel = new(mChangeBindObj);
        mNextBindSubPanel.On(NextBindSubPanel.NextBindSubPanelChangeBtnClick, phone =>
            SetPanelState(PanelState.ChangeBind, phone)
        );
        mRewardList.SetCellClass<ActivityAwardLoopScrollItem>();
        mRewardList.Fill(RewardItems.Of(API.Text.GetGameConfigString("BindPhoneRewardID")));
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        SetPanelState(
            string.IsNullOrEmpty(varStore?.Get<string>()) ? PanelState.FirstBind : PanelState.NextBind,
            varStore
        );
    }

    public void SetPanelState(PanelState state, VarStore? varStore)
    {
        if (state == mPanelState)
            return;
        mPanelState = state;
        Show(mFirstBindSubPanel, PanelState.FirstBind);
        Show(mNextBindSubPanel, PanelState.NextBind);
        Show(mChangeBindSubPanel, PanelState.ChangeBind);

        void Show(ISubUI? part, PanelState shownIn)
        {
            if (state == shownIn)
                part?.Open(varStore);
            else
                part?.Close();
        }
    }

    public override void OnDestroy()
    {
        foreach (var part in new ISubUI?[] { mFirstBindSubPanel, mNextBindSubPanel, mChangeBindSubPanel })
            part?.OnDestroy();
        base.OnDestroy();
    }

    void OnClickCloseBtnHandler() => Close();
}
