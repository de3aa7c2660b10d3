using Common;
using Server.World;
using static Common.MarchType;

namespace Server.Features;

// The study of singularities: the armies at work, their points, and the yield for everybody who helped.
partial class SingularityFeature
{
    /// <summary>The table with the points that each player has studied.</summary>
    const string SharesTableName = "singularity_share_rec";

    /// <summary>The number of armies at each singularity when the map was last updated for it.</summary>
    readonly Dictionary<Singularity, int> shownArmies = [];

    /// <summary>
    /// Counts the points that armies have studied at a singularity, and removes it when its time is over.
    /// </summary>
    void Update(Singularity singularity, long now)
    {
        CountPoints(singularity, now);
        // Singularities vanish after some time. Otherwise one that nobody nearby can study would prevent all further
        // ones.
        if (singularity.Found && singularity.Gone <= now)
            Finish(singularity);
        if (!singularity.Found)
            return;
        // The time until the study is finished changes when an army comes or leaves, so update the map.
        var armies = ArmiesAt(PlaceOf(singularity)).Count;
        if (shownArmies.GetValueOrDefault(singularity) == armies)
            return;
        shownArmies[singularity] = armies;
        Show(singularity);
    }

    List<(Player Player, Army Army)> ArmiesAt((int X, int Y) place) =>
        [.. StandingArmies.At(server.World, place, static purpose => purpose == PURPOSE_TYPE_STUDY_SINGULARTIY)];

    /// <summary>
    /// Returns the reason why no further army can march to a singularity for this purpose, as a text key, or null if
    /// one can. <see cref="ExplorerFeature"/> then checks the army's heroes.
    /// </summary>
    public string? Refusal(MarchType purpose, Singularity singularity)
    {
        if (purpose != PURPOSE_TYPE_STUDY_SINGULARTIY)
            return MarchRefusals.WrongPurpose;
        return ArmiesAt(PlaceOf(singularity)).Count >= KindOf(singularity).TotalPeople ? Explorers.PlaceIsFull : null;
    }

    public void OnArrived((int X, int Y) place)
    {
        if (At(place.X, place.Y) is not { } singularity)
            return;
        if (ArmiesAt(place).Count <= 1)
            singularity.Counted = server.Clock.Now;
        Show(singularity);
    }

    /// <summary>Returns the points that these armies study together in a minute.</summary>
    float RateOf(IEnumerable<(Player Player, Army Army)> armies, Singularity singularity) =>
        armies.Sum(army => ExplorerFeature.RateOf(army.Player, army.Army, KindOf(singularity)));

    /// <summary>
    /// Adds the points for each full minute of study since the last count, and finishes the singularity if it has been
    /// studied completely.
    /// </summary>
    void CountPoints(Singularity singularity, long now)
    {
        var minutes = (now - singularity.Counted) / TimeSpan.SecondsPerMinute;
        if (minutes < 1)
            return;
        var armies = ArmiesAt(PlaceOf(singularity));
        var maxPoints = KindOf(singularity).TotalValue;
        singularity.Counted += minutes * TimeSpan.SecondsPerMinute;
        var rate = RateOf(armies, singularity);
        if (!(rate > 0))
            return;
        // Many minutes may have passed while the server wasn't running, but armies can't study more points than a
        // singularity has.
        minutes = Math.Min(minutes, (long)Math.Ceiling((maxPoints - singularity.Value) / rate));
        foreach (var army in armies)
            AddPoints(singularity, army.Player, (int)(minutes * RateOf([army], singularity)));
        if (singularity.Value >= maxPoints)
            Finish(singularity);
        else
            Show(singularity);
    }

    IEnumerable<SingularityShare> SharesOf(Singularity singularity) =>
        server.World.Tiles.Rows<SingularityShare>(SharesTableName, singularity.X, singularity.Y);

    void AddPoints(Singularity singularity, Player player, int points)
    {
        var share = SharesOf(singularity).FirstOrDefault(share => share.Player == player.Uid)
            ?? Frontier.Add(
                server.World,
                static piece => piece.SingularityShares,
                new() { PackedTile = (int)PackedTile.Pack(singularity.X, singularity.Y), Player = player.Uid }
            );
        share.Value += points;
        singularity.Value += points;
    }

    /// <summary>
    /// Removes a singularity when it has been studied completely or its time is over. Everybody who helped gets their
    /// share of the yield by mail.
    /// </summary>
    void Finish(Singularity singularity)
    {
        var kind = KindOf(singularity);
        var shares = SharesOf(singularity).ToList();
        var letter = singularity.Value >= kind.TotalValue ? "Singularity_LetterText" : "Singularity_LetterGone";
        var yields = Rewards.Draw(kind.Drop);
        Show(singularity);
        singularity.X = 0;
        singularity.Y = 0;
        singularity.Found = false;
        singularity.Value = 0;
        singularity.Back = server.Clock.Now + RespawnSeconds;
        foreach (var share in shares)
        {
            var partOfYield = Math.Min(1, (double)share.Value / kind.TotalValue);
            share.Table.Remove(share);
            if (server.World.PlayerBy(share.Player) is not { } player)
                continue;
            Mails.Send(
                player,
                "Singularity_Letter",
                $"{letter}#{Math.Max(1, (int)(partOfYield * 100))}",
                server.Clock.Now,
                [.. yields.Select(drop => drop with { Count = ShareOf(drop.Count, partOfYield) })]
            );
        }
    }

    static int ShareOf(int count, double part) => Math.Max(1, (int)Math.Round(count * part));

    // ---------- answers

    /// <summary>
    /// Returns the number of armies at a singularity and its limit, the points studied so far and in a minute, and when
    /// the study will be finished (0 while no army studies there).
    /// </summary>
    public (int Armies, int MaxArmies, int Points, float PointsPerMinute, long Ends) StateOf(Singularity singularity)
    {
        var armies = ArmiesAt(PlaceOf(singularity));
        var kind = KindOf(singularity);
        var missingPoints = kind.TotalValue - singularity.Value;
        var rate = RateOf(armies, singularity);
        var end =
            rate > 0 ? singularity.Counted + TimeSpan.SecondsPerMinute * (long)Math.Ceiling(missingPoints / rate) : 0;
        return (armies.Count, kind.TotalPeople, singularity.Value, rate, end);
    }

    void SendState(Session session, Singularity singularity)
    {
        var kind = KindOf(singularity);
        var state = StateOf(singularity);
        session.Reply(
            SingularityS2C.SC_SINGULARITY_SUB_MSG_QUERY_INFO_RET,
            new SingularityState
            {
                X = singularity.X,
                Y = singularity.Y,
                Name = kind.NickNameID,
                Kind = singularity.Kind,
                Level = singularity.Level,
                Policy = kind.Policy,
                Skills =
                [
                    .. kind.Skills.Select(skill => new NeededSkill
                    {
                        Skill = int.Parse(skill),
                        Level = kind.SkillLevel,
                    }),
                ],
                Armies = state.Armies,
                MostArmies = state.MaxArmies,
                Points = state.Points,
                AllPoints = kind.TotalValue,
                PointsPerMinute = state.PointsPerMinute,
                SecondsLeft = Math.Max(0, state.Ends - server.Clock.Now),
                Percent = state.Points * 100 / kind.TotalValue,
            }
        );
    }
}
