namespace Ordovan.GameLogic.UI;

/// <summary>
/// The window that asks whether the alliance should buy passage through the land of another one. If the alliance
/// already has passage, the window shows for how long, and if nobody sells it, it says so.
/// </summary>
[Layout("BuyPassRightPanel")]
public sealed class BuyPassRightPanel : IPanel
{
    /// <summary>Raised when the player buys the passage.</summary>
    public const int BUYPASSRIGHT = 1001;

    const int HoursPerDay = 24;

    [Child("Mask")]
    CButton mMask = null!;

    [Child("hideNode/Bg/CloseBtn")]
    CButton mCloseBtn = null!;

    [Child("hideNode/Bg/Yes")]
    CButton mYes = null!;

    [Child("hideNode/Bg/No")]
    CButton mNo = null!;

    [Child("hideNode/Bg/Close")]
    CButton mClose = null!;

    [Child("hideNode/Bg/content")]
    CText mcontent = null!;

    [Child("hideNode/Bg/remark")]
    CText mRemark = null!;

    Action? onYes;

    public SceneObject Yes => mYes.Owner;

    /// <summary>
    /// The number of texts that the window has shown so far. It tells the service whether the window has changed since
    /// an order was sent.
    /// </summary>
    public int ShownQuestions { get; private set; }

    public override void OnStart()
    {
        base.OnStart();
        foreach (var button in new CButton[] { mMask, mCloseBtn, mNo, mClose })
            button.Clicked.Add(Close);
        mYes.Clicked.Add(() => onYes?.Invoke());
        Show(content: "");
    }

    /// <summary>Asks the player to give up the alliance's old passage first, because it can have only one.</summary>
    public void ShowReplace(string name, long copper) =>
        // "Give up your current passage for this one?" / "You can only hold one passage at a time."
        Show(API.Text.GetUIString("UIBuyPassRight04"), API.Text.GetUIString("UIBuyPassRight05"), () =>
            ShowBuyPass(name, copper)
        );

    public void ShowBuyPass(string name, long copper) =>
        Show(
            API.Text.GetUIString("UIBuyPassRight02", copper, name), // "Buy passage through the land of {1} for {0}…"
            API.Text.GetUIString(
                "UIBuyPassRight03", // "Your armies may then cross this province for {0} days, but not land held by…"
                Wording.Decimal(API.Text.GetGameConfigFloat("PassageHours") / HoursPerDay)
            ),
            () => Raise(BUYPASSRIGHT)
        );

    /// <summary>Shows how long the alliance still has passage.</summary>
    /// <param name="time">The time that is left, in seconds.</param>
    public void ShowBuyInfo(string name, long time)
    {
        Show(content: "", API.Text.GetUIString("UIBuyPassRight07")); // "Your armies may cross this province, but not…"
        Countdown.Start(mcontent, GameTime.GetServerTimestamp + time, Close, remaining =>
            // "Passage through the land of {0} ends in {1}."
            mcontent.text = API.Text.GetUIString("UIBuyPassRight06", name, Countdown.Write(remaining)));
    }

    public void ShowNothing() => Show(API.Text.GetUIString("UIBuyPassRight08")); // "Nobody here sells…"

    /// <param name="onYes">Called when the player agrees. Null for a text that is no question.</param>
    void Show(string content, string remark = "", Action? onYes = null)
    {
        Countdown.End(mcontent);
        mcontent.text = content;
        mRemark.text = remark;
        this.onYes = onYes;
        ShownQuestions++;
        // Forget the click, so that a double-click doesn't answer the next question too.
        Pointers.CancelTaps(mYes.Owner);
        foreach (var button in new CButton[] { mYes, mNo })
            button.Owner.SetActive(onYes is not null);
        mClose.Owner.SetActive(onYes is null);
    }

    public override void OnDestroy()
    {
        Countdown.End(mcontent);
        base.OnDestroy();
    }
}
