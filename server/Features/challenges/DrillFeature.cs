using Common;

namespace Server.Features;

/// <summary>Drills of all kinds are asked for with the same request.</summary>
sealed class DrillFeature(LocalServer server) : IFeature
{
    const int Attack = 1, Skip = 2, AttackAgain = 3;

    public void Register(Router router)
    {
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_CHALLENGE, Skip, (session, args) => Of(args.Int())?.OnSkip(session));
        foreach (var attack in (int[])[Attack, AttackAgain])
            router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_CHALLENGE, attack, (session, args) =>
            {
                var (kind, army) = (args.Int(), args.Text());
                Of(kind)?.OnAttack(session, army, again: attack == AttackAgain);
            });
    }

    Drill? Of(int kind) => server.Rules.All<Drill>().FirstOrDefault(drill => drill.Kind == kind);
}
