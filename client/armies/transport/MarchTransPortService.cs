namespace Ordovan.GameLogic.Service;

/// <summary>The requests for transports: how much an army can carry, and sending it out with its load.</summary>
public sealed class MarchTransPortService : BaseService
{
    /// <summary>The callbacks that are waiting for an answer, by army. One answer serves all of them.</summary>
    readonly Dictionary<string, List<Action<long>>> callback = [];

    protected override void OnStart(VarStore? varStore)
    {
        Receive<ArmyLoad>(TransportAnswers.SC_SUB_QUERY_TRANSPORT_LIMIT, load =>
        {
            if (!callback.Remove(load.Army, out var callbacks))
                return;
            foreach (var onLimit in callbacks)
                onLimit(load.MostGoods);
        });
        AtEnd(callback.Clear);
    }

    /// <summary>Asks the server how much an army can carry.</summary>
    public void QueryTransPortLimit(string armyUID, Action<long> onLimit)
    {
        callback.TryAdd(armyUID, []);
        callback[armyUID].Add(onLimit);
        Helper.Net.Send(TransportOrders.CS_SUB_QUERY_TRANSPORT_LIMIT, armyUID);
    }

    public void TransPort(SendGoods order) => Helper.Net.Send(TransportOrders.CS_SUB_START_TRANSPORT, order);
}
