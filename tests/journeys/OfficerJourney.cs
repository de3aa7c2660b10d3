/// <summary>Heroes hold posts in the city.</summary>
public sealed class OfficerJourney : HeroPageJourney
{
    const string Window = "AssistInteractPanel/UIFrame/";

    [Fact]
    public void An_officer_is_appointed_and_brings_something_back()
    {
        BeginNewRole();
        ChangeWorld(() => Rewards.Give(Anna, [new(DropKind.Money, "Copper", 50_000)]));
        LearnProfession();
        AppointOfficer();
        GiveOfficerWork();
        ReadOldLines();
        Player.Tap(Window + "ObtainItems/GetItemBtn");
        Player.Until(() => Best.AJState == AJStateEnum.AJS_NONE, "The reward was not taken");
    }

    void LearnProfession()
    {
        API.UIService.Open<NewHeroCardInfoPanelSvr>(new NewHeroCardInfoPanelSvr.Arguments(Best));
        Player.Tap("NewHeroCardInfoPanel/FF/Controls1/Choice/SubBtns/Profession");
        Player.Until("AssistLearnPanel");
        Picture("officer-in-army");
        Assert.False(CanPress("AssistLearnPanel/Area/LearnBtn"));
        Server.Loop.Ask(() => Armies.Leave(Anna, Armies.Led(Anna).Single(), ArmyRules.Leader));
        Picture("officer-learns");
        Player.Tap("AssistLearnPanel/Area/LearnBtn");
        Player.Until(() => Best.AssistJob != 0, "The hero did not learn the profession");
        Player.Until("AssistInfoPanel");
        Picture("officer-skills");
        Player.Tap("AssistInfoPanel/Area/SkillScroll/Content/AssistSkillItemCell/skillIcon");
        Player.Until("AssistSkillInfoPanel");
        Picture("officer-skill");
        Player.Tap("AssistSkillInfoPanel/UI/BtnOk");
        Player.Tap("AssistInfoPanel/Area/Close");
        Player.Wait(0.4);
    }

    void AppointOfficer()
    {
        API.UIService.Open("AssistInteractPanel");
        Player.Until("AssistInteractPanel");
        Picture("officer-posts");
        var posts = PartsOf<AssistChoiceInterCell>(Window + "ProfessionScroll/Content");
        Hand.Tap(posts.First(static post => post.GetData() is AssistChoiceCellData { IsOpen: true }).GetChild("Bg")!);
        Player.Until("AssistChoicePanel");
        Picture("officer-choice");
        Player.Tap("AssistChoicePanel/UIFrame/GPScroll/Content/AssistChoiceCell/btnHire");
        Player.Until(() => Best.CurOfficer != 0, "The hero was not appointed");
        Picture("officer-offers");
    }

    void GiveOfficerWork()
    {
        Player.Tap(Window + "InteractScroll/Content/AssistInterCell/BtnAction");
        Player.Until(() => Best.AJState == AJStateEnum.AJS_ACCEPT, "The officer did not begin the work");
        Picture("officer-works");
        Server.Loop.Ask(() => Anna.Own<Hero>().Single(hero => hero.CurOfficer != 0).EndEventTime = 1L);
        Player.Until(() => Best.AJState == AJStateEnum.AJS_OVER_WAITGIFT, "The officer did not come back");
        Picture("officer-gift");
    }

    void ReadOldLines()
    {
        // If the player has scrolled to the beginning of the talk, the list must not move when a hero's stamina
        // changes.
        var talk = SceneView.Find(Window + "Chat")!.Get<LoopVerticalScrollRect>()!;
        talk.GoTo(0);
        Player.Wait(0.5);
        Assert.False(talk.IsAtEnd);
        var staminaBefore = Best.nStamina;
        Server.Loop.Ask(() => Anna.Own<Hero>().Single(hero => hero.CurOfficer != 0).Stamina = 7f);
        Player.Until(() => Best.nStamina != staminaBefore, "The hero's stamina did not change");
        Assert.False(talk.IsAtEnd);
    }
}
