using Common;
using Server.Features;

/// <summary>A player founds an alliance, and a neighbour joins it.</summary>
public sealed class AllianceJourney : ServerJourney
{
    void Begin()
    {
        BeginNewRole();
        Player.Until(() => SceneView.Find("MainPanel") != null && SceneView.Find("LoadingPanel") == null, "The world does not open");
        Server.Loop.Ask(() =>
        {
            Rewards.Give(Server.World.PlayerNamed("Anna")!, [new(DropKind.Money, "Copper", 20_000), new(DropKind.Item, "AllianceOrder", 40)]);
            return true;
        });
        Player.Wait(1);
    }

    [Fact]
    public void An_alliance_is_founded_and_grows_by_a_gift()
    {
        Begin();
        using var bert = TestClient.Settled(Server, "Bert", API.Role.BornRegion);
        API.DataService.Get<AllianceService>()!.LaunchPanelService(false);
        Player.Until("CreatAlliancePanel");
        Player.Wait(0.6);
        Picture("alliance-none");
        Player.Tap("CreatAlliancePanel/UI/BtnCreat");
        Player.Tap("CreatAlliancePanel/CreatPanel/InputAlliance");
        Player.Type("Owls");
        Player.Tap("CreatAlliancePanel/CreatPanel/InputAbb");
        Player.Type("OWL");
        Player.Wait(0.4);
        Picture("alliance-found");
        Player.Tap("CreatAlliancePanel/CreatPanel/BtnSure");
        Player.Until("AlliancePanel/Main");
        Player.Wait(1);
        Picture("alliance-hall");
        Player.Tap("AlliancePanel/Main/Notice/BtnPublish");
        Player.Tap("AlliancePanel/Main/NoticeEditSubUI/NoticeInput");
        Player.Type("Bread first, walls second.");
        Player.Wait(0.4);
        Picture("alliance-notice");
        Player.Tap("AlliancePanel/Main/NoticeEditSubUI/BtnPublish");
        Player.Until("MessagePanel/hideNode/Bg/Close");
        Player.Wait(0.5);
        Player.Tap("MessagePanel/hideNode/Bg/Close");
        Player.Until(() => SceneView.Find("MessagePanel") == null, "The answer stays");

        bert.Ask(ClientMsgDefine.CLIENT_CUSTOMMSG_GUILD, 3, "Owls");
        Player.Until("AlliancePanel/Main/Btns/BtnGroup/BtnMember/red");
        Player.Tap("AlliancePanel/Main/BtnContri");
        Player.Until("AllianceDonateBoxPanel");
        Player.Wait(0.6);
        Picture("alliance-gift");
        Player.Tap("AllianceDonateBoxPanel/sure");
        Player.Until(() => Server.Loop.Ask(() => Alliances.Named(Server.World, "Owls")!.Int("level") == 2), "The gift brings nothing");
        Player.Wait(1);
        Picture("alliance-grown");
    }
}
