using Engine;
using Ordovan.Core.Net;
using Ordovan.GameLogic;
using Ordovan.GameLogic.Event;
using Ordovan.GameLogic.Service;
using VexaEngine.UI.Extends;
using Xunit;

/// <summary>Tests of the server selection window, used the way a player does.</summary>
public sealed class ServerChoiceTests : UiTest
{
    static SceneObject Panel => SceneView.Find("ChooseServerPanel")!;

    static List<string> Texts(string list, string textPath)
    {
        var cells = new List<ScrollCellBase>();
        Panel.Transform.Find($"UI/{list}/Content")!.Owner.ListBelow(cells);
        return [.. cells.Select(cell => cell.Transform.Find(textPath)!.Owner.Get<CText>()!.text)];
    }

    static void PressButtonOf(string list, string textPath, string caption)
    {
        var cells = new List<ScrollCellBase>();
        Panel.Transform.Find($"UI/{list}/Content")!.Owner.ListBelow(cells);
        cells
            .First(cell => cell.Transform.Find(textPath)!.Owner.Get<CText>()!.text == caption)
            .Transform.Find(textPath)!
            .Parent!.Owner.Get<CButton>()!
            .OnSubmit();
        Steps(3);
    }

    [Fact]
    public void Servers_are_listed_in_groups_and_pages_and_can_be_chosen()
    {
        // Each line has the server's id, name, address, port, style, whether it is open, its load, and a value that
        // isn't read. S3 and S40 are of one kind, S1 is of another, and the last server has no kind. Pages without
        // servers are left out.
        ServerStateManager
            .GetInstance()
            .TakeServers([
                "1/S3 Ordovan/a/1/0/1/0/0",
                "2/S40 Ordovan/b/1/2/1/1/0",
                "3/S1 Test/c/1/1/0/0/0",
                "4/Elsewhere/d/1/0/1/2/0",
            ]);
        // An empty answer must not remove them.
        ServerStateManager.GetInstance().TakeServers([]);
        LoginDataManager.Instance.InsertLastLoginSvrId("4", "Elsewhere");
        API.UIService.Open<ChooseServerPanelService>();
        Assert.True(StepsUntil(() => SceneView.Find("ChooseServerPanel") is not null));
        Steps(5);
        Assert.Equal(
            ["uilogin_PastLogin", "uilogin_RecommendLogin", "ServerKind_New", "ServerKind_Test", "uilogin_Other"],
            Texts("Menu", "Background/ServerName")
        );
        Assert.Equal(["Elsewhere"], Texts("ServerScrollView", "name"));

        PressButtonOf("Menu", "Background/ServerName", "uilogin_RecommendLogin");
        Assert.Equal(["S40 Ordovan", "S1 Test"], Texts("ServerScrollView", "name"));
        PressButtonOf("Menu", "Background/ServerName", "ServerKind_New");
        Assert.Equal(["S40 Ordovan"], Texts("ServerScrollView", "name"));
        var pages = Panel.Transform.Find("UI/Menu/Content")![2].Find("MenuItems")!;
        Assert.Equal(2, Enumerable.Range(0, pages.Count).Count(i => pages[i].Owner.ActiveSelf));
        pages[pages.Count - 1].Find("Bg")!.Owner.Get<CButton>()!.OnSubmit();
        Steps(3);
        Assert.Equal(["S3 Ordovan"], Texts("ServerScrollView", "name"));

        var chosen = "";
        API.Event.Add(EventDefine.Choose_Server, e =>
        {
            var server = e.data!.Get<ServerInfo>();
            chosen = $"{server.Name} {server.IP} {server.ID} {(int)server.State}";
        });
        Panel.Transform.Find("UI/ServerScrollView/Content")![0].Find("bg")!.Owner.Get<CButton>()!.OnSubmit();
        Steps(2);
        Assert.Equal("S3 Ordovan a 1 0", chosen);
        Assert.Null(SceneView.Find("ChooseServerPanel"));
    }
}
