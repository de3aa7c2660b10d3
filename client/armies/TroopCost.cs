namespace Ordovan.GameLogic.Service;

/// <summary>The resources and reserves that soldiers cost.</summary>
public sealed class TroopCost
{
    public long Crop { get; private set; }
    public long Wood { get; private set; }
    public long Metal { get; private set; }
    public long Stone { get; private set; }

    /// <summary>The required reserves, in the order of <see cref="SoldierClass"/>.</summary>
    public long[] Reserves { get; } = new long[Recruits.Classes.Count];

    public static ConfigResource? GetCostOfOne(int soldierLvType) =>
        Tables.Get<CorpsCostSerializer>()?.GetCorpsCostInfo(soldierLvType)?.CostRes;

    /// <summary>Adds the reserves and resources for a number of soldiers of the hero's type.</summary>
    public void Add(General hero, long count)
    {
        if ((uint)hero.nSoldier < (uint)Reserves.Length)
            Reserves[hero.nSoldier] += count;
        if (GetCostOfOne(hero.nSoldierLvType) is not { } costOfOne)
            return;
        Crop += costOfOne.Crop * count;
        Wood += costOfOne.Wood * count;
        Metal += costOfOne.Metal * count;
        Stone += costOfOne.Stone * count;
    }
}
