/*
 * Checks the guard around paid requests, both for a button (Send) and for a question (Ask). Each
 * gets a function that reads a value and an action that sends the request, and a change of that
 * value counts as the answer. Here the value is the purchases field, and sent counts the requests
 * that got through.
 */
using ClientTests.Data;
using Common;
using Engine;
using Ordovan.Core.Helpers;
using Ordovan.GameLogic;
using Ordovan.GameLogic.Service;
using Ordovan.GameLogic.UI;
using Xunit;
using static ClientTests.Net.Messages;

/// <summary>Tests that players never pay twice, or for something that they didn't confirm.</summary>
public sealed class SingleRequestTests : OnlineTest
{
    int purchases;
    int sent;

    [Fact]
    public void A_purchase_blocks_the_next_until_it_is_answered_refused_or_timed_out()
    {
        var canvas = new SceneObject("Shop").Add<Canvas>();
        var button = new SceneObject("Buy", canvas.Transform).Add<Button>();
        button.Clicked.Add(() => SingleRequest.Send(canvas.Owner, () => purchases, () => sent++));
        Buy();
        // The window may enable the button again in the meantime. The purchase must stay blocked all the same.
        button.Interactable = false;
        button.Interactable = true;
        Buy();
        Assert.Equal(1, sent);
        purchases++;
        // The changed value is given a frame to be noticed before the next attempt.
        Steps(1);
        Buy();
        Assert.Equal(2, sent);
        // This message frees the button although purchases stays the same.
        SendToClient(Custom(ServerMsgDefine.SERVER_CUSTOMMSG_SYSINFO, (int)SysInfo.Tip, "UILessRes"));
        Buy();
        Assert.Equal(3, sent);
        // After 9 seconds the purchase is still blocked, after 11 it is not.
        Steps(9, seconds: 1);
        Buy();
        Assert.Equal(3, sent);
        Steps(2, seconds: 1);
        Buy();
        Assert.Equal(4, sent);

        void Buy() => button.OnSubmit();
    }

    [Fact]
    public void A_question_closes_when_its_offer_changes()
    {
        // The first pass confirms and sends once. In the second the value changes first, so the
        // question closes and sent stays 1.
        foreach (var changes in new bool[] { false, true })
        {
            SingleRequest.Ask("UI_Buy", "Pay?", () => purchases, () => sent++);
            Steps(30);
            var question = Helper.GUI.GetPanel<MessagePanel>()!;
            Assert.True(question.IsShow());
            if (changes)
                purchases++;
            else
                question.OnClickEnsure();
            Steps(1);
            Assert.Equal((false, 1), (question.IsShow(), sent));
        }
        // A message box without an offer must stay open, even after an earlier question was closed
        // this way.
        API.CommonUI.ShowMsgBox("Something else");
        Steps(5);
        Assert.True(Helper.GUI.GetPanel<MessagePanel>()!.IsShow());
    }
}
