using Common;
using Server.World;

namespace Server.Features;

/// <summary>The stratagems that alliances use in a war. Each alliance can use one at a time.</summary>
sealed class WarStratagemFeature(LocalServer server) : IFeature
{
    public void Register(Router router)
    {
        router.NeedsRight(
            EAllianceRight.GUILD_AUZ_HANDLE_RELATIONSHIP,
            "declarwar_error_01", // "Your office in the alliance doesn't allow you to declare war."
            StratagemOrders.UseToAttack
        );
        router.NeedsRight(EAllianceRight.GUILD_AUZ_HANDLE_RELATIONSHIP, StratagemOrders.UseToDefend);
        router.On<UseStratagem>(StratagemOrders.UseToAttack, OnUseToAttack);
        router.On<UseStratagem>(StratagemOrders.UseToDefend, OnUseToDefend);
        router.On<MapPoint>(StratagemOrders.Ask, SendStratagems);
        router.EverySecond(_ =>
        {
            foreach (var player in server.Sessions.Keys)
                UpdateStratagems(player);
        });
    }

    void OnUseToAttack(Session session, UseStratagem order)
    {
        // Clients send this order right after declaring war. If the war was refused, ignore it, because the player has
        // already been told why.
        if (Alliances.Of(session.Me) is { } own && FindWar(own, order) is { } war && war.Attacker == own.Uid)
            Use(session, own, war, order, isAttack: true);
    }

    void OnUseToDefend(Session session, UseStratagem order)
    {
        // The defender is the alliance that holds the city now, even if it has only just won it.
        if (
            Alliances.Of(session.Me) is { } own
            && FindWar(own, order) is { } war
            && Wars.AllianceAt(server, war.X, war.Y) == own
        )
            Use(session, own, war, order, isAttack: false);
        else
            session.Refuse("UIWar_NoWar");
    }

    /// <summary>Returns the war for the order's city if the player's alliance takes part in it.</summary>
    War? FindWar(Alliance own, UseStratagem order)
    {
        var (x, y) = Cities.At(server, order.X, order.Y)?.Place ?? (order.X, order.Y);
        return Wars.At(server.World, x, y) is { } war && Wars.IsIn(war, own) ? war : null;
    }

    void Use(Session session, Alliance own, War war, UseStratagem order, bool isAttack)
    {
        var now = server.Clock.Now;
        if (Wars.StratagemsIn(war, now).FirstOrDefault(used => used.Alliance == own.Uid) is { } activeStratagem)
        {
            session.Refuse(
                StratagemRules.AlreadyInUse,
                GameTables.Get<WarStratagemConfig>().Find(activeStratagem.Stratagem)?.Name ?? "",
                TimeArgument.Of(activeStratagem.Ends - now)
            );
            return;
        }
        var choices = order.IsRandom
            ? Wars.Choices(isAttack).ToList()
            : Wars.Choices(isAttack).Where(row => row.ID == order.Stratagem && !row.IsRandomOnly).ToList();
        if (choices.Count == 0)
            return;
        var stratagem = choices[Random.Shared.Next(choices.Count)];
        Wars.Use(war, own, stratagem, now);
        // Both sides can read who has used which stratagem, because it explains why walls fall or hold.
        foreach (var side in Wars.AlliancesIn(server.World, war))
            Alliances.AddToLog(
                side,
                now,
                AllianceLogEvent.Stratagem,
                side == own ? session.Me.Name : $"{session.Me.Name} ({own.Name})",
                stratagem.Name
            );
        News.Tell(server, session.Me, "UIWar_StratagemUsed", News.Text(stratagem.Name));
    }

    IEnumerable<ActiveStratagem> ActiveStratagemsIn(War war) =>
        Wars.StratagemsIn(war, server.Clock.Now)
            .Select(row => new ActiveStratagem
            {
                Stratagem = row.Stratagem,
                Alliance = server.World.Find<Alliance>(row.Alliance)?.Name ?? "",
                City = (int)PackedTile.Pack(war.X, war.Y),
                StartedAt = row.Began,
            });

    void SendStratagems(Session session, MapPoint place)
    {
        var (x, y) = (place.X, place.Y);
        var wars = Wars.AllianceAt(server, x, y) is { } holder ? Wars.Of(server.World, holder) : [];
        session.Reply(
            ServerMsgDefine.SERVER_CUSTOMMSG_WAR_STRATAGEM,
            new ActiveStratagemList
            {
                Stratagems = [.. wars.SelectMany(ActiveStratagemsIn)],
                X = x,
                Y = y,
            }
        );
    }

    /// <summary>
    /// Updates the player's record of the stratagems that their own alliance is using, in all its wars.
    /// </summary>
    void UpdateStratagems(Player player)
    {
        var shownStratagems = player.Role.ShownStratagems;
        if (shownStratagems.Count == 0 && server.World.All<War>().Count == 0)
            return;
        var activeStratagems = Alliances.Of(player) is { } own
            ? Wars.Of(server.World, own)
                .SelectMany(ActiveStratagemsIn)
                .Where(stratagem => stratagem.Alliance == own.Name)
                .ToList()
            : [];
        var oldStratagems = shownStratagems.Select(static shown => new ActiveStratagem
        {
            Stratagem = shown.StratagemId,
            Alliance = shown.AllianceName,
            City = shown.State,
            StartedAt = shown.BeginTime,
        });
        if (oldStratagems.SequenceEqual(activeStratagems))
            return;
        shownStratagems.Clear();
        foreach (var stratagem in activeStratagems)
            shownStratagems.Add(
                new()
                {
                    StratagemId = stratagem.Stratagem,
                    AllianceName = stratagem.Alliance,
                    State = stratagem.City,
                    BeginTime = stratagem.StartedAt,
                }
            );
    }
}
