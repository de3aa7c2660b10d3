namespace Ordovan.GameLogic.Service;

/// <summary>The requests for transports: how much an army can carry, and sending it out with its load.</summary>
public sealed class MarchTransPortService : BaseService
{
    const int ArmyAt = 3;
    const int LimitAt = 4;

    /// <summary>The callbacks that are waiting for an answer, by army. One answer serves all of them.</summary>
    readonly Dictionary<string, List<Action<long>>> callback = [];

    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore))
            return false;
        Receive(TransportAnswers.SC_SUB_QUERY_TRANSPORT_LIMIT, args =>
        {
            if (!callback.Remove(args.GetString(ArmyAt), out var waiting))
                return;
            foreach (var told in waiting)
                told(args.GetInt64(LimitAt));
        });
        AtEnd(callback.Clear);
        return true;
    }

    public void QueryTransPortLimit(string armyUID, Action<long> told)
    {
        if (!callback.TryGetValue(armyUID, out var waiting))
            callback[armyUID] = waiting = [];
        waiting.Add(told);
        Helper.Net.Send(TransportOrders.CS_SUB_QUERY_TRANSPORT_LIMIT, armyUID);
    }

    /// <param name="order">The army, its goods and its way. The length of each list comes before the list.</param>
    public void TransPort(params ReadOnlySpan<object?> order) =>
        Helper.Net.Send(TransportOrders.CS_SUB_START_TRANSPORT, order);
}
