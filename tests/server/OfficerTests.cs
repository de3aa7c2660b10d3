/*
 * Follows one hero through a whole term of office: learning the profession, taking a post, working
 * on an event, drawing the reward and leaving the post. Each step depends on the one before, and
 * orders that come too early are tried along the way. The client's orders change the state, while
 * Now reads the hero from the world to see what they did. The last part leaves the hero and checks
 * the posts of the castle.
 */
using Server.World;

/// <summary>Tests of officers, who work for the city.</summary>
public sealed class OfficerTests : HeroTest
{
    [Fact]
    public void An_officer_completes_an_event_and_its_reward_is_paid_once()
    {
        const HeroAssistDef.AssistJobType officer = HeroAssistDef.AssistJobType.AJT_OFFICER;
        const HeroAssistDef.OfficerType taxes = HeroAssistDef.OfficerType.OT_TALLAGE;
        const HeroAssistDef.OfficerType chancellor = HeroAssistDef.OfficerType.OT_PERSONNEL;
        const int castleLevel = 10;
        const int quickWork = 8801;
        // Finds the hero again at each call, by the highest Policy. The test relies on that
        // staying the same hero, since slot is read only once.
        Hero Hero() => Anna.Own<Hero>().OrderByDescending(static hero => hero.Policy).First();
        T Now<T>(Func<Hero, T> read) => Ask(() => read(Hero()));
        var slot = Now(hero => hero.Slot);
        // Takes the leader out of Anna's army before the appointment. Single throws unless she
        // leads exactly one.
        Ask(() => Armies.Leave(Anna, Armies.Led(Anna).Single(), ArmyRules.Leader));
        Give("Copper", 5_000);

        // Returns the refusal, but the two attempts that must fail are judged by the hero's post,
        // which has to stay empty.
        string? Appoint(HeroAssistDef.OfficerType post) =>
            client.Refusal(
                ClientMsgDefine.CLIENT_CUSTOMMSG_OM_ASK_TAKEOFFICE,
                new AppointOfficer
                {
                    HeroSlot = slot,
                    Post = post,
                    Profession = officer,
                }
            );
        Appoint(taxes);
        Assert.Equal(HeroAssistDef.OfficerType.OT_NONE, Now(hero => hero.CurOfficer)); // the hero has no profession yet
        Assert.Null(
            client.Refusal(
                ClientMsgDefine.CLIENT_CUSTOMMSG_SELECT_ASSIST,
                new LearnProfession { HeroSlot = slot, Profession = officer }
            )
        );
        Appoint(chancellor);
        Assert.Equal(HeroAssistDef.OfficerType.OT_NONE, Now(hero => hero.CurOfficer)); // the castle is too small
        Assert.Null(Appoint(taxes));
        // Taking the post brings three offers of work at once.
        Assert.Equal((taxes, 3), Now(hero => (hero.CurOfficer, hero.OfferedWork.Count)));

        // Replaces the first offer by a known event, so that the reward checked below is certain.
        Ask(() => Hero().OfferedWork[0].EventId = quickWork);
        Assert.Null(
            client.Refusal(
                ClientMsgDefine.CLIENT_CUSTOMMSG_PROC_EVENT,
                new BeginOfficerWork { HeroSlot = slot, OfferIndex = 0 }
            )
        );
        // The officer must work until the last second.
        server.Clock.Advance(Now(hero => hero.EndEventTime) - server.Clock.Now - 1);
        Assert.Equal(AJStateEnum.AJS_ACCEPT, Now(hero => hero.AJState));
        server.Clock.Advance(1);
        Assert.Equal(AJStateEnum.AJS_OVER_WAITGIFT, Now(hero => hero.AJState));
        // The finished work still has a reward waiting, and until it is drawn the officer can't be
        // relieved.
        Assert.Equal(
            "please_obtain_reward",
            client.Refusal(
                ClientMsgDefine.CLIENT_CUSTOMMSG_OM_ASK_RELIEVE,
                new RelieveOfficer { HeroSlot = slot, Post = taxes }
            )
        );
        // The second request must add nothing: the check below finds 2 items, where a double
        // payment would give 4.
        for (var again = 0; again < 2; again++)
            client.Refusal(ClientMsgDefine.CLIENT_CUSTOMMSG_DRAW_AJEVENT_GIFT, slot);
        Assert.Equal(2L, Held("Exp1001"));
        Assert.Null(
            client.Refusal(
                ClientMsgDefine.CLIENT_CUSTOMMSG_OM_ASK_RELIEVE,
                new RelieveOfficer { HeroSlot = slot, Post = taxes }
            )
        );
        Assert.Equal(HeroAssistDef.SumState.SS_NONE, Now(hero => hero.SumState));

        // A post that the castle has opened stays open, even while the main city is waiting for a new place.
        Assert.True(
            Ask(() =>
            {
                // Only now is the castle large enough for the post that was refused above. The
                // event makes the server look at the posts again.
                Anna.Role.Cities[0].Level = castleLevel;
                server.Events.Tell(Anna, GameEvent.Built, (int)BuildType.BUILD_TYPE_CASTLE);
                LostCities.RemoveCity(server, Anna, LostCityReasonType.LOST_REASON_BE_OCCUPY);
                // The same event once more, now without the main city: the server must cope with
                // that and leave the post open.
                server.Events.Tell(Anna, GameEvent.Built, (int)BuildType.BUILD_TYPE_CASTLE);
                return Anna.Role.Posts.Find(post => post.OfficerType == chancellor)!.OpenFlag;
            })
        );
    }
}
