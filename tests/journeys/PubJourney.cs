using Common;
using Server.Features;
using Ordovan.GameLogic.Net;

/// <summary>The first letter brings guests, and one of them joins the player.</summary>
public sealed class PubJourney : ServerJourney
{
    const int Tavern = 6;

    [Fact]
    public void A_guest_is_won_revealed_and_gone_from_the_table()
    {
        BeginNewRole();
        Player.Until(() => SceneView.Find("MainPanel") != null && SceneView.Find("LoadingPanel") == null, "The world does not open");
        Player.Wait(2);
        Server.Loop.Ask(() =>
        {
            var player = Server.World.Players.Single();
            var buildings = player.Own(Schema.CityOwner).Single().Table("BuildingIndexRec");
            if (buildings.RowBy("building type", Tavern) is null) buildings.Add(("chunk id", 3), ("area id", 1), ("building type", Tavern), ("level", 1));
            Server.Events.Tell(player, GameEvent.Built, Tavern);
            return true;
        });
        Player.Wait(1);
        API.UIService.Open<PubRecruitPanelService>();
        Player.Until("PubRecruitPanel");
        Player.Wait(1);
        Picture("pub-empty");
        Player.Tap("PubRecruitPanel/CardPacks/Pack02/BtnPreview");
        Player.Until("HeroDropCardsPanel");
        Player.Wait(1);
        Picture("pub-preview");
        Player.Tap("HeroDropCardsPanel/UI/Close");
        Player.Wait(0.5);
        Player.Tap("PubRecruitPanel/CardPacks/Pack01/BtnRecuit");
        Player.Until(() => SceneView.Find("PubRecruitPanel/CardsPool/Card2/Component") is { Active: true }, "Nobody comes");
        Player.Wait(2.5);
        Picture("pub-guests");

        var id = Server.Loop.Ask(() => Server.World.Players.Single().Thing.Table("PubRecruitRec").RowBy("pool position", 2)!.Text("hero config id"));
        Player.Tap("PubRecruitPanel/CardsPool/Card2/Component/Bg");
        Player.Until("PubInterActPanel");
        Player.Wait(2);
        Picture("pub-talk");
        var choices = SceneView.Find("PubInterActPanel/Actions/Scroll")!.Get<LoopVerticalScrollRect>()!.GetAllScrollBase<InterActCell>();
        Hand.Tap(choices.Single(static choice => choice.index == 0).GetChild("BtnAction")!);
        Player.Until("GetHeroCradPanel");
        Player.Wait(2.5);
        Picture("pub-reveal");
        Player.Tap("GetHeroCradPanel/Bg");
        Player.Wait(1);
        Picture("pub-goodbye");
        Assert.True(API.DataService.Get<GeneralInfoService>()!.IsGeneralGainedByID(id));
        Assert.Null(SceneView.Find("PubRecruitPanel/CardsPool/Card2/Component"));
    }
}
