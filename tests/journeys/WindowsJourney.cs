using Engine;
using Ordovan.Core.Helpers;
using Ordovan.Core.Interface;
using Ordovan.GameLogic.Service;
using Ordovan.GameLogic.UI;
using Ordovan.Core.Var;
using Ordovan.GameLogic;
using VexaEngine.UI.Extends;
using Xunit;

/// <summary>Windows as the player sees them, with data that only tests hold.</summary>
public sealed class WindowsJourney : Journey
{
    public WindowsJourney() => Player.Until(() => Helper.GUI?.uiCamera is not null, "the game did not start");

    T Open<T>() where T : IPanel, new()
    {
        var panel = Helper.GUI.ShowPanel<T>()!;
        Player.Until(() => panel.UIPrefab is { Active: true }, $"{typeof(T).Name} did not open");
        Player.Wait(0.6);
        return panel;
    }

    [Fact]
    public void Armies_scroll_and_switches_switch()
    {
        var armies = Open<SampleArmies>();
        Picture("armies");
        Player.Do("drag 640,560 640,200");
        Player.Wait(1);
        Assert.InRange(armies.List.itemTypeStart, 2, 20);
        Player.Do("tap ArmyPanel/AutoDefend/Troggle");
        Assert.True(armies.Defend.isOn);
        Player.Wait(0.3);
        Picture("armies-scrolled");
    }

    [Fact]
    public void A_framed_window_shows_its_rows()
    {
        Open<SampleBourse>().SetBgColor(new(1, 1, 1));
        Picture("bourse");
    }

    [Fact]
    public void A_portrait_is_chosen()
    {
        Open<SamplePortraits>();
        Player.Do("tap ChangePortraitPanel/Window/TopScrollRect/Content/PortraitTopCell/Frame");
        Player.Wait(0.2);
        Picture("portraits");
        Assert.Contains("\"Portrait ", Player.Do("tree ChangePortraitPanel/Window/Preview"));
    }

    [Fact]
    public void The_selection_window_asks()
    {
        API.UIService.OpenGround<UISelPanelService>();
        var choices = VarStore.CreateVarStore();
        foreach (var (title, red) in (ReadOnlySpan<(string, bool)>)[("March here", false), ("Scout this place", true), ("Add to favourites", false)])
        {
            choices.AddString(title);
            choices.AddObject(null);
            choices.AddBool(red);
        }
        API.UIService.Get<UISelPanelService>()!.ShowSelPanel(choices);
        Player.Until("UISelPanel/btnClose");
        Player.Wait(0.6);
        Picture("selection");
        Player.Do("tap UISelPanel/btnClose");
        Assert.False(Helper.GUI.HasPanel<UISelPanel>());
    }
}
