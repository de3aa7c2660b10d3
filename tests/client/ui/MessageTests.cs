/*
 * Opens message dialogs through API.CommonUI and answers them with taps and keys from Hand.
 * ShowQuestion opens a dialog with recording callbacks and waits until it takes input; the
 * callbacks append to the heard field, so one string shows which answers came and in what order.
 * The dialogs share one MessagePanel that is hidden and used again, which is why several tests
 * check that nothing of an earlier message remains.
 */
using System.Numerics;
using Engine;
using Ordovan.Core.Helpers;
using Ordovan.Core.Var;
using Ordovan.GameLogic;
using Ordovan.GameLogic.UI;
using VexaEngine.UI.Extends;
using Xunit;

/// <summary>
/// Tests of the message dialogs, used the way a player does. No texts are loaded, so the text keys show instead.
/// </summary>
public class MessageTests : UiTest
{
    string heard = "";

    /// <summary>
    /// Needs an existing panel, which may be hidden. IsOpen also copes with a panel that has been
    /// destroyed.
    /// </summary>
    static MessagePanel Panel => Helper.GUI.GetPanel<MessagePanel>()!;
    static bool IsOpen => Helper.GUI.GetPanel<MessagePanel>()?.IsShow() == true;

    static SceneObject Part(string name) => Panel.GetChild("hideNode/" + name)!;

    static string Text(string name) => Part("Bg/" + name).Get<CText>()!.text;

    /// <summary>
    /// Rounds to tenths, so that sizes can be compared exactly despite small errors of the layout.
    /// </summary>
    static Vector2 Size(string name) => Vector2.Round(((CanvasRect)Part(name).Transform).SizeDelta * 10) / 10;

    /// <summary>
    /// Records the answer, its first argument if there is one, and whether the dialog was still
    /// open during the call. "yes! " thus means: yes, with the argument "!", after the dialog had
    /// closed.
    /// </summary>
    MessageDialog.MsgOkCallBack RecordAnswer(string answer) =>
        args => heard += answer + args?.GetString(0) + (IsOpen ? "(open) " : " ");

    void ShowQuestion(
        string text = "Burn the bridge?",
        MessageBoxType type = MessageBoxType.OK_CANCEL,
        string yes = "",
        string no = "",
        string title = "",
        bool alwaysShow = false
    )
    {
        // The argument "!" belongs to the yes callback. The no callback gets none, so it records
        // plain "no ".
        API.CommonUI.ShowMsgBox(
            text,
            type,
            RecordAnswer("yes"),
            VarStores.Of("!"),
            RecordAnswer("no"),
            confrContent: yes,
            cancelContent: no,
            titleContent: title,
            alwaysShow: alwaysShow
        );
        // A dialog ignores taps shortly after it opens, so the wait has to outlast that time.
        Steps(30);
    }

    [Fact]
    public void A_message_is_answered_by_tap_or_key_and_a_tap_beside_it_only_closes_it()
    {
        // Neither of these two may be answered: the first has no text, and the second is replaced
        // by the question that follows before a frame has passed.
        API.CommonUI.ShowMsgBox(text: "", okCall: RecordAnswer("never"));
        API.CommonUI.ShowMsgBox("Too early", okCall: RecordAnswer("never"));
        ShowQuestion();
        Assert.Equal(
            ("Burn the bridge?", "UIPrompt", "UIEnsure", "UICancel"),
            (Text("content"), Text("Title"), Text("Yes/Text"), Text("No/Text"))
        );

        Hand.Tap(Part("Bg/Yes"));
        Assert.Equal(("yes! ", false), (heard, IsOpen));
        ShowQuestion();
        Hand.Tap(Part("Bg/No"));
        ShowQuestion();
        // Enter without a choice gives "no" here, the same as escape. Tab moves to the other
        // button, after which enter gives "yes".
        Hand.Press("enter");
        ShowQuestion();
        Hand.Press("escape");
        Assert.Equal("yes! no no no ", heard);
        ShowQuestion();
        Hand.Press("tab");
        Hand.Press("enter");
        Assert.Equal("yes! no no no yes! ", heard);

        ShowQuestion();
        // This point is near the corner of the screen, outside the dialog. The tap closes it and
        // calls neither callback.
        Hand.Tap(new Vector2(5, 5));
        Assert.Equal(("yes! no no no yes! ", false), (heard, IsOpen));
        // In a dialog without a "no" button, the button that closes it counts as "no".
        ShowQuestion(type: MessageBoxType.OK);
        Hand.Tap(Part("Bg/CloseBtn"));
        Assert.Equal("yes! no no no yes! no ", heard);
    }

    [Fact]
    public void A_double_click_does_not_answer_the_question_that_it_opens()
    {
        API.CommonUI.ShowMsgBox("Burn the bridge?", MessageBoxType.OK_CANCEL, RecordAnswer("yes"));
        Steps(5);
        // Tap the same spot again immediately, like the second half of a double-click. This must not answer the
        // question.
        var yesButton = Hand.Middle(Part("Bg/Yes"));
        // A drag from a point to itself, with no frames between, is a tap that does not wait.
        Hand.Drag(yesButton, yesButton, frames: 0);
        Assert.Equal(("", true), (heard, IsOpen));
        Hand.Tap(Part("Bg/Yes"));
        Assert.Equal(("yes ", false), (heard, IsOpen));
    }

    [Fact]
    public void An_answer_may_raise_the_next_message_and_typing_goes_on_after_the_last()
    {
        var form = Box("Name", NewCanvas().Transform, 200, 40).Owner.Add<InputField>();
        form.Owner.Add<RawPicture>();
        form.Focus();
        // The callback opens the second message while the first is being answered, so closing the
        // first must not hide the second.
        API.CommonUI.ShowMsgBox("First", okCall: _ => API.CommonUI.ShowMsgBox("Second", titleContent: "UIClose"));
        Steps(30);
        Assert.False(form.Focused);
        Hand.Press("enter");
        Assert.Equal((true, "Second", "UIClose"), (IsOpen, Text("content"), Text("Title")));
        Hand.Press("enter");
        // The input field lost its focus to the first message and gets it back after the last one,
        // not between the two.
        Assert.Equal((false, true), (IsOpen, form.Focused));

        var panel = Panel;
        ShowQuestion();
        // The same panel serves again, and its title is back to the default instead of the
        // "UIClose" of the message before.
        Assert.Equal((panel, "UIPrompt"), (Panel, Text("Title")));
        Hand.Press("escape");
        // A hidden panel is kept for a while and then destroyed. After 65 steps of one second it
        // is gone, and the next question has to create a new one.
        Steps(65, seconds: 1);
        Assert.False(Helper.GUI.HasPanel<MessagePanel>());
        ShowQuestion("Still there?");
        Assert.True(IsOpen);
    }

    [Fact]
    public void A_message_that_stays_open_still_reports_the_answer()
    {
        ShowQuestion(alwaysShow: true);
        Hand.Tap(Part("Bg/Yes"));
        Hand.Tap(new Vector2(5, 5));
        // Neither the answer nor the tap beside the window closes it, and that tap adds no second
        // answer.
        Assert.Equal(("yes!(open) ", true), (heard, IsOpen));
    }

    /// <summary>
    /// One long label enlarges both buttons, and the window grows in proportion to their width. For
    /// 216 the factor is 216 / 180 = 1.2, so 450 by 350 becomes 540 by 420.
    /// </summary>
    [Theory]
    [InlineData("Zwanzig Buchstaben !", 180, 70, 91, 450, 350)]
    [InlineData("一二三四五六七八九十百", 216, 83, 112, 540, 420)]
    [InlineData("Verteidigungsbündnis auflösen", 270, 102.5f, 143.5f, 675, 525)]
    public void Long_answers_get_larger_buttons(
        string label,
        float width,
        float height,
        float aside,
        float window,
        float windowHeight
    )
    {
        ShowQuestion(no: label);
        Assert.Equal((new Vector2(width, height), new Vector2(width, height)), (Size("Bg/Yes"), Size("Bg/No")));
        Assert.Equal(aside, ((CanvasRect)Part("Bg/No").Transform).AnchoredPosition.X, 0.01f);
        Assert.Equal(new(window, windowHeight), Size("Bg"));
        Hand.Press("escape");
        // Closing restores the normal sizes, so the next message does not start from the enlarged
        // ones.
        Assert.Equal((new(450, 250), new(180, 70)), (Size("Bg"), Size("Bg/No")));
    }

    [Fact]
    public void A_message_window_fits_its_text_regardless_of_the_one_before()
    {
        var text = string.Concat(Enumerable.Repeat("All troops return to their cities. ", 16));
        ShowQuestion(text);
        var sizeOfText = Size("Bg");
        Assert.InRange(sizeOfText.X, 500, 900);
        ShowQuestion(string.Concat(Enumerable.Repeat(text, 9)));
        // The text is nine times as long, and the window stops at its largest size. The first text
        // must then give its earlier size again, which fails if a size is carried over.
        Assert.Equal(new(900, 700), Size("Bg"));
        ShowQuestion(text);
        Assert.Equal(sizeOfText, Size("Bg"));
    }

    [Fact]
    public void The_choice_not_to_be_asked_again_is_saved_for_each_message()
    {
        void AskWithChoice() => API.CommonUI.ShowMsgBox("Burn it?", MessageBoxType.OK_CANCEL, showTipToggle: true);
        AskWithChoice();
        Steps(30);
        Hand.Tap(Part("Bg/TipToggle"));
        // The text of the message is the key, and the tap saves the choice before any answer is
        // given.
        Assert.True(Prefs.Get("Burn it?", fallback: false));
        ShowQuestion("Other");
        // The panel is shared, so a message without this choice has to hide the toggle left by the
        // one before.
        Assert.False(Part("Bg/TipToggle").Active);
        AskWithChoice();
        Assert.True(Part("Bg/TipToggle").Get<CToggle>()!.isOn);
    }

    [Fact]
    public void Closing_the_large_message_counts_as_no()
    {
        API.CommonUI.ShowBigMsgBox(
            "Long",
            MessageBoxType.OK_CANCEL,
            RecordAnswer("yes"),
            cancelCall: RecordAnswer("no"),
            titleContent: "News"
        );
        Steps(30);
        var big = Helper.GUI.GetPanel<BigMessagePanel>()!;
        Assert.Equal("News", big.GetChild<CText>("hideNode/Bg/Title")!.text);
        // Unlike with the small dialog, a tap beside this one calls the no callback.
        Hand.Tap(new Vector2(5, 5));
        Assert.Equal(("no ", false), (heard, big.IsShow()));
    }
}
