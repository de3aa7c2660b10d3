/*
 * Shows the selection window through its service, taps choices and the close button, and checks
 * what happens to the window and the service. The constructor opens the service once, and each
 * call of ShowChoices makes that same service show a new panel. The action of the first choice
 * writes to the chosen field, which the test compares after every way of closing.
 */
using Engine;
using Ordovan.Core.Helpers;
using Ordovan.GameLogic;
using Ordovan.GameLogic.Service;
using Ordovan.GameLogic.UI;
using VexaEngine.UI.Extends;
using Xunit;

/// <summary>Tests of the window that offers a short list of choices.</summary>
public class SelectionPanelTests : UiTest
{
    readonly UISelPanelService service;
    string chosen = "";

    public SelectionPanelTests()
    {
        API.UIService.OpenGround<UISelPanelService>();
        service = API.UIService.Running<UISelPanelService>()!;
    }

    SceneObject[] ShowChoices()
    {
        // The action of "March" writes "march " if the panel still exists while it runs and "late
        // " if it has already gone, so the text proves the order of acting and closing.
        service.ShowSelPanel([
            new("March", () => chosen += HasPanel ? "march " : "late ", bRedPoint: true),
            new("Scout", uAction: null),
            new("Wait", uAction: null),
        ]);
        // The panel and its cells are looked up right after this, so they need these frames to
        // appear.
        Steps(40);
        return
        [
            .. Helper
                .GUI.GetPanel<UISelPanel>()!
                .GetChild<LoopVerticalScrollRect>("Scroll")!
                .GetAllScrollBase<UISelCellClass>()
                .Select(c => c.GetChild("Btn")!),
        ];
    }

    static bool HasPanel => Helper.GUI.HasPanel<UISelPanel>();

    [Fact]
    public void A_choice_acts_first_and_then_closes_the_window()
    {
        Assert.False(HasPanel);
        var choices = ShowChoices();
        Assert.Equal(
            ["March", "Scout", "Wait"],
            choices.Select(c => c.Transform.Find("Text")!.Owner.Get<CText>()!.text)
        );
        Assert.Equal([true, false, false], choices.Select(c => c.Transform.Find("RedPoint")!.Owner.Active));

        Hand.Tap(choices[0]);
        Assert.Equal(("march ", false), (chosen, HasPanel));
        Hand.Tap(ShowChoices()[1]);
        Assert.False(HasPanel);
        ShowChoices();
        Hand.Tap(Helper.GUI.GetPanel<UISelPanel>()!.GetChild("btnClose")!);
        // The choice without an action and the close button add nothing to the text. The service
        // keeps running after its panel has closed, which is why it can show choices three times.
        Assert.Equal(("march ", false, ServiceBaseManager.Running), (chosen, HasPanel, service.Status));
    }
}
