namespace Ordovan.GameLogic.Service;

// Members that nothing calls yet.
public sealed partial class MaterialInfoService
{
    /// <summary>Donates copies of a medal to the alliance, which rewards the player.</summary>
    public void SendDonateMat(string matID, int amount) =>
        Helper.Net.Send(CS_ITEM.CS_SUB_MSG_USE_DONATE_ITEM, new DonateMedals { Medal = matID, Amount = amount });

    /// <summary>Returns the player's cards of these types.</summary>
    /// <param name="resTypeList">The resources to include among the resource cards. Null for all.</param>
    public List<MaterialCard> GetMaterialCardsByCardType(
        ICollection<Card_Type> cardTypeList,
        ICollection<ResType>? resTypeList
    )
    {
        return
        [
            .. GetUpdatedCards().Where(card => cardTypeList.Contains(card.nCardType) && MatchesResourceFilter(card)),
        ];

        bool MatchesResourceFilter(MaterialCard card) =>
            card.nCardType != Card_Type.Resource
            || resTypeList is null
            || resTypeList.Contains(GetItemType(card.strID));
    }

    public List<MaterialCard> GetMaterialCardsExceptCardType(ICollection<Card_Type> cardTypeList) =>
        [.. GetUpdatedCards().Where(card => !cardTypeList.Contains(card.nCardType))];

    /// <summary>Returns whether the player has all needed materials.</summary>
    /// <param name="equipedMatsDic">Materials that count in addition to those in the bag, by their ID.</param>
    /// <param name="lackMats">The missing materials, by their ID.</param>
    public bool ContainsMats(
        IReadOnlyDictionary<string, int>? needMatsDic,
        IReadOnlyDictionary<string, int>? equipedMatsDic,
        ref Dictionary<string, int>? lackMats
    )
    {
        if (needMatsDic is null || equipedMatsDic is null)
            return false;
        lackMats = needMatsDic
            .Where(static need => need.Key.Length > 0)
            .Select(need =>
                (
                    need.Key,
                    Left: need.Value - GetMaterialCardCount(need.Key) - equipedMatsDic.GetValueOrDefault(need.Key)
                )
            )
            .Where(static need => need.Left > 0)
            .ToDictionary(static need => need.Key, static need => need.Left);
        return lackMats.Count == 0;
    }

    /// <summary>
    /// Returns the resource that a card contains. The digit behind the name defines it: "Resources3" is iron,
    /// "ReserveForce2" cavalry.
    /// </summary>
    static ResType GetItemType(string id)
    {
        const int resourceTypes = 4;
        const int soldierTypes = 3;
        var resource = GetDigitAfter("Resources");
        if (resource is >= 1 and <= resourceTypes)
            return (ResType)resource;
        var soldiers = GetDigitAfter("ReserveForce");
        if (soldiers is >= 1 and <= soldierTypes)
            return ResType.CITY_RESOURCE_TYPE_REDIF_INFANTRY + soldiers - 1;
        return ResType.RESOURCE_TYPE_MAX;

        int GetDigitAfter(string name) => id.StartsWith(name) && id.Length > name.Length ? id[name.Length] - '0' : 0;
    }
}
