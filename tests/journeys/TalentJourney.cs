/// <summary>Heroes learn talents, from their own trees and from books.</summary>
public sealed class TalentJourney : HeroPageJourney
{
    const string Window = "HeroTalentTreePanel/UI/";

    /// <summary>
    /// The stages share one hero and must run in this order: points are spent and returned, then a
    /// book is learned at a higher level, and finally the hero is dismissed.
    /// </summary>
    [Fact]
    public void A_hero_spends_his_points_on_talents()
    {
        BeginNewRole();
        ChangeWorld(() =>
        {
            var hero = Heroes.Of(Anna, Best.strUID)!;
            (hero.Level, hero.TalentPoint, hero.AllTalentPoint) = (15, 4, 4);
            // The level is set directly, so the values that depend on it must be recalculated
            // afterwards.
            HeroValues.Recalculate(Anna, hero);
            Rewards.Give(Anna, [new(DropKind.Money, "Copper", 50_000)]);
        });
        API.UIService.Open<NewHeroCardInfoPanelSvr>(new NewHeroCardInfoPanelSvr.Arguments(Best));
        Player.Until("NewHeroCardInfoPanel");
        Picture("hero-with-talents");
        LearnAndResetTalents();
        LearnFromBook();
        // The hero is dismissed while the window is open.
        Server.Loop.Ask(() =>
        {
            // The dismissal happens only on the server, so the client must notice it and close the
            // window without a tap.
            Heroes.Dismiss(Anna, Heroes.Of(Anna, Best.strUID)!);
        });
        Player.Until(
            static () => SceneView.Find("HeroTalentTreePanel") is null,
            "The talents of the dismissed hero still show"
        );
    }

    void LearnAndResetTalents()
    {
        var attack = Best.Attack;
        // The button is not below RightHeroInfo, so that part is taken out of the page's path.
        Player.Tap(Page.Replace("RightHeroInfo/", "") + "Controls1/Choice/SubBtns/Talents");
        Player.Until("HeroTalentTreePanel");
        // Counts the points left after each step, from 3 to 1, so three of the four are spent. The
        // last of them goes to the talent TalentP2. Waiting for each count keeps the next tap from
        // overtaking the server.
        for (var remainingPoints = 3; remainingPoints >= 1; remainingPoints--)
        {
            if (remainingPoints == 1)
                Player.Tap(Window + "Tree/TalentP2/Icon");
            Player.Tap(Window + "Detail/btnUpgrade");
            Player.Until(() => Best.TalentPoint == remainingPoints, "No talent was learned");
        }
        // The three points together add 14, so an attack of 100 becomes 114. After the reset it
        // must be exactly 100 again.
        Assert.Equal(attack + 9 + 5, Best.Attack);
        Picture("hero-talents");
        Player.Tap(Window + "btnReset");
        Player.Until("MessagePanel");
        Picture("hero-talents-reset");
        Player.AnswerMessage("Yes");
        Player.Until(() => Best.TalentPoint == 4, "The points did not come back");
        Assert.Equal(attack, Best.Attack);
    }

    void LearnFromBook()
    {
        // No book suits the hero yet, so the window shows all books. This must not become the player's choice.
        API.UIService.Open<TalentTreeLearnPanelService>(new TalentTreeLearnPanelService.Arguments(Best, 0));
        Player.Until("TalentTreeLearnPanel");
        Picture("hero-unsuitable-books");
        Assert.Equal(0, API.Setting.ShowTalentLearnStyle);
        API.UIService.Close<TalentTreeLearnPanelService>();
        // Heroes of a higher level also learn from books.
        Server.Loop.Ask(() =>
        {
            var hero = Heroes.Of(Anna, Best.strUID)!;
            hero.Level = 50;
            HeroValues.Recalculate(Anna, hero);
            Rewards.Give(Anna, [new(DropKind.Item, "TalentBook301", 1), new(DropKind.Item, "TalentBook501", 1)]);
        });
        // The attack is read only after the new level has arrived, since the recalculation may
        // change it. The book's gain of 12 and its removal are measured from that value.
        Player.Until(() => Best.nLevel == 50, "The hero's level did not rise");
        var attack = Best.Attack;
        Player.Tap(Window + "BtnToggles/Tree04");
        Picture("hero-books");
        var places = PartsOf<FreeTalentPointCell>(Window + "Books/Scroll/Content");
        // The place is chosen by its data, not by its position in the list. Single fails unless
        // exactly one place has index 0.
        Hand.Tap(
            places
                .Single(static place => place.GetData() is FreeTalentPointCellData { pointIndex: 0 })
                .GetChild("Frame")!
        );
        Player.Until("TalentTreeLearnPanel");
        Picture("hero-learns-book");
        Player.Tap("TalentTreeLearnPanel/UI/Detail/btnUpgrade");
        Player.Until(() => Best.Attack == attack + 12, "The book did not raise the attack");
        Picture("hero-learned-book");
        Player.Tap(Window + "FreeTalentDetail/btnForget");
        Player.AnswerMessage("Yes");
        Player.Until(() => Best.Attack == attack, "The book's talent was not removed");
    }
}
