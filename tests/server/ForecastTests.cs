/*
 * Checks the battle forecast against fights that are really fought. Strength reads the same JSON
 * text that Battles.Fight takes and turns it into the number that Forecast compares, so both sides
 * judge the same army. One test fights many seeded battles, groups them by the odds they were
 * given and compares the share of wins with a band for each. The other sends one attacker against
 * the same guard up to three times and carries the survivors over.
 */
using System.Text.Json;

/// <summary>Tests that a march ends as its forecast told the player.</summary>
public sealed class ForecastTests
{
    /// <summary>
    /// Soldiers, attack and defence are read per team, while melee and ranged attack are first
    /// merged into damage per second. The caller passes times above 1 when that many equal armies
    /// are fought in a row.
    /// </summary>
    static double Strength(string army, int times = 1)
    {
        using var read = JsonDocument.Parse(army);
        return Forecast.Strength(
            read.RootElement.GetProperty("teams")
                .EnumerateArray()
                .Select(static team => new Forecast.Team(
                    Of(team, "soldierCount"),
                    Of(team, "atk"),
                    Of(team, "def"),
                    Forecast.DamagePerSecond(
                        Of(team, "commonAtkMelee"),
                        Of(team, "attackSpeedMelee"),
                        Of(team, "commonAtkRemote"),
                        Of(team, "attackSpeedRemote")
                    )
                )),
            times
        );

        // A missing or non-integer value throws, so a change in the army's format fails the tests
        // instead of bending the strength.
        static int Of(JsonElement team, string value) => team.GetProperty(value).GetInt32();
    }

    /// <summary>
    /// Lets armies of the fields' guards fight each other, with a tenth of their soldiers up to five times as many.
    /// </summary>
    [Fact]
    public void Fights_end_as_they_were_forecast()
    {
        var armies = GameTables.Get<NpcArmyConf>().Rows.Where(static row => row.ID is > 600 and < 700).ToList();
        var fights =
            from attacker in armies
            from defender in armies
            from share in new float[] { 0.1f, 0.4f, 0.8f, 1.2f, 2, 5 }
            select (attacker, defender, share);
        // The index is taken before the work is spread over threads and becomes the seed, so a
        // pairing gets the same seed in each run, whatever order the threads finish in. The first
        // fight has seed 1.
        var won = fights
            .Index()
            .AsParallel()
            .Select(static fight =>
            {
                var own = Battles.WriteArmy(fight.Item.attacker, fight.Item.share);
                var theirs = Battles.WriteArmy(fight.Item.defender);
                return (
                    Odds: Forecast.Of(Strength(own), Strength(theirs)),
                    Battles.Fight(own, theirs, (uint)fight.Index + 1).Won
                );
            })
            .ToLookup(static fight => fight.Odds, static fight => fight.Won);
        Assert.InRange(Share(Forecast.Odds.TooStrong), 0, 0.03);
        Assert.InRange(Share(Forecast.Odds.Even), 0.25, 0.75);
        Assert.InRange(Share(Forecast.Odds.Good), 0.8, 1);
        Assert.InRange(Share(Forecast.Odds.Easy), 0.98, 1);

        // Average throws on an empty sequence, so each of the four odds must turn up in at least
        // one fight.
        double Share(Forecast.Odds odds) => won[odds].Average(static won => won ? 1.0 : 0);
    }

    /// <summary>
    /// The guards of a city fight one after the other, so the attacker continues with the soldiers who are left.
    /// </summary>
    [Theory]
    [InlineData(0.6f, false)]
    [InlineData(2.5f, true)]
    public void Several_armies_wear_the_attacker_out_as_forecast(float ratio, bool wins)
    {
        const int times = 3;
        var guard = GameTables.Get<NpcArmyConf>().Find(604)!;
        var defender = Battles.WriteArmy(guard);
        // The ratio is meant against all three guards together, but WriteArmy wants a multiple of
        // one guard. If three in a row counted as twice one guard's strength, a ratio of 0.6 would
        // give a share of 1.2.
        var share = ratio * (float)(Strength(defender, times) / Strength(defender));
        for (uint seed = 1; seed <= 10; seed++)
        {
            var left = share;
            var beaten = 0;
            for (; beaten < times; beaten++)
            {
                var battle = Battles.Fight(Battles.WriteArmy(guard, left), defender, seed);
                if (!battle.Won)
                    break;
                // Survivors become a share of one full guard again: 300 left of 1000 make 0.3. The
                // cast keeps the division from cutting that to 0.
                left = battle.LivingAttackers / (float)guard.Inner.Sum(static hero => hero.Int("Soliders"));
            }
            Assert.Equal(wins, beaten == times);
        }
    }
}
