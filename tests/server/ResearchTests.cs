using Server.World;

/// <summary>Tests of research in the academy.</summary>
public sealed class ResearchTests
{
    [Fact]
    public async Task Scholars_of_an_academy_study_by_themselves_and_know_the_rest_of_a_branch_sooner()
    {
        const int saws = 4;
        const int ofThirdEra = 9;
        const int aheadInFarming = 5;
        const int recruitingBonus = 1000;
        int[] first = [1, 2, 3, 13];
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var client = TestClient.Settled(server);
        (int Studied, int Left, double Crop) Now() =>
            server.Loop.Ask(() =>
                (
                    server.Player("Anna").Role.ScieTechID,
                    (int)Math.Max(0, server.Player("Anna").Role.STFinishTime - server.Clock.Now),
                    server.Rules.BuffBonus(server.Player("Anna"), "", "CropOutputAdd")
                )
            );

        Raise(1);
        foreach (var technology in first)
        {
            Assert.Equal((technology, technology == 1 ? 0 : 0.03), (Now().Studied, Now().Crop));
            // Research goes on while the server is off, and the next one starts at the time when the last one ended.
            const int secondsOff = 60;
            server.Clock.Advance(Now().Left + secondsOff);
            if (technology == 1)
                Assert.Equal((int)Research.Seconds(1, SpeedOf(academy: 1)) - secondsOff, Now().Left);
        }
        Assert.Contains(client.ReadNews(), static news =>
            news.Contains("UIPropName_CropOutputAdd+0.03", StringComparison.Ordinal)
        );
        // The next technology needs a better academy.
        Assert.Equal(
            (0, recruitingBonus),
            (Now().Studied, server.Loop.Ask(() => server.Player("Anna").Own<City>().Single().InfRecruitSpeedAdd))
        );
        Raise(2);
        Assert.Equal(
            (saws, (int)Research.Seconds(2, SpeedOf(academy: 2) + aheadInFarming)),
            (Now().Studied, Now().Left)
        );
        // A better academy also speeds up what is already being studied.
        Raise(4);
        Assert.Equal(
            (saws, (int)Research.Seconds(2, SpeedOf(academy: 4) + aheadInFarming)),
            (Now().Studied, Now().Left)
        );
        // Some technologies need a later era. Their research begins by itself when that era does.
        while (Now().Studied > 0)
            server.Clock.Advance(Now().Left);
        server.Clock.Advance(
            server.Loop.Ask(() =>
                Eras.StartOf(server.World) + Eras.Row(Eras.Now(server.World))!.MaxTime - server.Clock.Now
            )
        );
        Assert.Equal(ofThirdEra, Now().Studied);

        void Raise(int level) =>
            server.Loop.Ask(() => server.Build(server.Player("Anna"), BuildType.BUILD_TYPE_TECHNOLOGY_CENTER, level));
        static int SpeedOf(int academy) =>
            GameTables.Get("TechnologyCenterDetial").Find("Level", academy)!.Int("TechSpeedUp");
    }
}
