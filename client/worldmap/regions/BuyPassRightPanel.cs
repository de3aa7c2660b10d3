namespace Ordovan.GameLogic.UI;

/// <summary>Asks whether the alliance wants passage through the land of another, or tells how long it still has it.</summary>
[Layout("BuyPassRightPanel")]
public sealed class BuyPassRightPanel() : IPanel("BuyPassRightPanel")
{
    public const int BUYPASSRIGHT = 1001;

    [Child("Mask")] CButton mMask = null!;
    [Child("hideNode/Bg/CloseBtn")] CButton mCloseBtn = null!;
    [Child("hideNode/Bg/Yes")] CButton mYes = null!;
    [Child("hideNode/Bg/No")] CButton mNo = null!;
    [Child("hideNode/Bg/Close")] CButton mClose = null!;
    [Child("hideNode/Bg/content")] CText mcontent = null!;
    [Child("hideNode/Bg/remark")] CText mRemark = null!;

    Action? yes;

    public SceneObject Yes => mYes.Owner;
    /// <summary>Another one after each answer.</summary>
    public int Shows { get; private set; }

    public override void OnStart()
    {
        base.OnStart();
        foreach (var button in (CButton[])[mMask, mCloseBtn, mNo, mClose]) button.Clicked.Add(Close);
        mYes.Clicked.Add(() => yes?.Invoke());
        Show("", "", null);
    }

    /// <summary>The alliance has only one passage: first it agrees to give up the old one.</summary>
    public void ShowReplace(string name, long gold) =>
        Show(API.Text.GetUIString("UIBuyPassRight04"), API.Text.GetUIString("UIBuyPassRight05"), () => ShowBuyPass(name, gold));

    public void ShowBuyPass(string name, long gold) =>
        Show(API.Text.GetUIString("UIBuyPassRight02", gold, name),
            API.Text.GetUIString("UIBuyPassRight03", Wording.Span(Tolerant.Long(API.Text.GetGameConfigString("PassageHours")) * 3600)),
            () => DispatchEvent(new BubbleEvent(BUYPASSRIGHT)));

    public void ShowBuyInfo(string name, long time)
    {
        Show("", API.Text.GetUIString("UIBuyPassRight07"), null);
        Countdown.Start(mcontent, GameTime.GetServerTimestamp + time, Close,
            left => mcontent.text = API.Text.GetUIString("UIBuyPassRight06", name, Countdown.Write(left)));
    }

    public void ShowNothing() => Show(API.Text.GetUIString("UIBuyPassRight08"), "", null);

    void Show(string content, string remark, Action? yes)
    {
        Countdown.End(mcontent);
        (mcontent.text, mRemark.text, this.yes) = (content, remark, yes);
        Shows++;
        // Whoever taps twice has answered one question.
        Pointers.Forget(mYes.Owner);
        foreach (var button in (CButton[])[mYes, mNo]) button.Owner.SetActive(yes is not null);
        mClose.Owner.SetActive(yes is null);
    }

    public override void OnDestroy()
    {
        Countdown.End(mcontent);
        base.OnDestroy();
    }
}
