namespace Ordovan.GameLogic.Service;

/// <summary>The price of soldiers who join an army. In a fort, they also cost contribution to the alliance.</summary>
public sealed class TroopCost
{
    /// <summary>The kinds of resources that soldiers can cost.</summary>
    public static readonly IReadOnlyList<ResType> ResourceKinds =
    [
        ResType.RESOURCE_TYPE_CROP,
        ResType.RESOURCE_TYPE_WOOD,
        ResType.RESOURCE_TYPE_METAL,
        ResType.RESOURCE_TYPE_STONE,
    ];

    /// <summary>The resources, in the order of <see cref="ResourceKinds"/>.</summary>
    public long[] Resources { get; } = new long[ResourceKinds.Count];

    /// <summary>The required reserves, in the order of <see cref="SoldierClass"/>.</summary>
    public long[] Reserves { get; } = new long[Recruits.Classes.Count];

    /// <summary>The contribution that the soldiers cost in a fort.</summary>
    public long Contribution => Recruits.Contribution(Reserves.Sum(), ContributionPerSoldier);

    public static float ContributionPerSoldier => API.Text.GetGameConfigFloat(Recruits.ContributionSetting);

    /// <summary>
    /// Returns the price of one soldier without the reserve, in the order of <see cref="ResourceKinds"/>.
    /// </summary>
    /// <param name="levelTypeOrReserve">The level type of a soldier who joins an army. For one who is trained in a
    /// camp, the result of <see cref="Recruits.ReserveOf"/>.</param>
    public static long[] GetResourcesOfOne(int levelTypeOrReserve) =>
        Tables.Get<CorpsCostSerializer>()?.GetCorpsCostInfo(levelTypeOrReserve)?.CostRes is { } cost
            ? [cost.Crop, cost.Wood, cost.Metal, cost.Stone]
            : new long[ResourceKinds.Count];

    /// <summary>Returns the message that there is too little of a resource.</summary>
    /// <param name="index">The index of the resource in <see cref="ResourceKinds"/>.</param>
    public static string GetShortageText(int index) =>
        API.Text.GetUIString(
            ResourceKinds[index] switch
            {
                ResType.RESOURCE_TYPE_CROP => "UIRecruitPanel002", // "Not enough crop."
                ResType.RESOURCE_TYPE_WOOD => "UIRecruitPanel003", // "Not enough wood."
                ResType.RESOURCE_TYPE_METAL => "UIRecruitPanel004", // "Not enough metal."
                _ => "UIRecruitPanel005", // "Not enough stone."
            }
        );

    /// <summary>Adds the reserves and resources for a number of soldiers of the hero's type.</summary>
    public void Add(General hero, long count)
    {
        if (Enum.IsDefined((SoldierClass)hero.nSoldier))
            Reserves[hero.nSoldier] += count;
        foreach (var (index, costOfOne) in GetResourcesOfOne(hero.nSoldierLvType).Index())
            Resources[index] += costOfOne * count;
    }
}
