/*
 * Builds the conditions for a building's next level, each with its text and whether it is met.
 * GetConditions goes from the era through the alliance's rules, orders and goods to the remaining
 * prices, and compares the level's table row with state. GetCountCondition adds the limit on the
 * number of buildings, and ResourceCondition gives goods and resources the same form.
 */
using static Ordovan.GameLogic.UI.PersonalBuildUPanel.ResLoopScrollItemData;
using Condition = Ordovan.GameLogic.UI.PersonalBuildUPanel.ResLoopScrollItemData;

namespace Ordovan.GameLogic.UI;

// The conditions for the next level, and whether they are met.
public sealed partial class AllianceBuildUPanel
{
    const string OrderIcon = "Item_Order";

    /// <summary>
    /// This is an iterator, so state and IsNew are read while the caller goes through the result,
    /// not at the call.
    /// </summary>
    IEnumerable<Condition> GetConditions(DGuidBuildLevelConfInfo next)
    {
        // Only the first entry of EraLimit counts. Without one, or while the era service isn't
        // running, the era gives no condition.
        if (
            next.EraLimit is [{ ItemName: var era }, ..]
            && API.DataService.Running<WorldTrendDataService>() is { } eras
        )
            yield return new(
                (int)eras.CurAgeId >= era,
                IconType.Build,
                "",
                API.Text.GetUIString("AllianceNation300", eras.GetTrendName(era)) // "Era: {0}"
            );
        // A new building has its alliance level checked in GetCountCondition. For an upgrade the
        // level is listed only while it is too low, which is why isMet is fixed to false there.
        if (IsNew)
        {
            if (GetCountCondition(next) is { } allowance)
                yield return allowance;
            yield return new(
                API.Role.HasGuildRight(EAllianceRight.GUILD_AUZ_BUILD_GUILD_BUILD),
                IconType.Build,
                "",
                API.Text.GetUIString("Fort_Right")
            );
        }
        else if (state.Level < next.GuildLevelLimit)
            yield return new(
                isMet: false,
                IconType.Build,
                "",
                API.Text.GetUIString("UI_AllianceLvUnlock", next.GuildLevelLimit)
            );
        var orders = IsNew ? next.BuildConsOrder : next.LevelUpConsOrder;
        if (orders > 0)
            yield return PersonalBuildUPanel.AmountCondition(
                IconType.Item,
                OrderIcon,
                API.Text.GetUIString("UIAlliance_Orders"),
                orders,
                state.Orders
            );
        // Goods from ConsTab are listed only for upgrades. A kind missing from Stock gives the
        // default pair, so its amount is 0.
        if (!IsNew)
            foreach (var price in next.ConsTab)
                if (price.ItemVaule > 0)
                    yield return ResourceCondition(
                        price.ItemName,
                        price.ItemVaule,
                        state.Stock.GetValueOrDefault(price.ItemName).Amount
                    );

        foreach (var price in PersonalBuildUPanel.GetOwnPrices(next.UpgradeCapitalConsume, next.ItemConsume))
            yield return price;
        // A price is left out if its amount is 0 or no stock is found for it.
        foreach (var price in next.UpgradeResourceConsume)
            if (
                price.ItemVaule > 0
                && API.DataService.Running<ResourceInfoService>()?.GetResource((ResType)price.ItemName) is { } stock
            )
                yield return ResourceCondition(price.ItemName, price.ItemVaule, stock.lNum);
    }

    /// <summary>Returns whether the building's own stores, which members fill, lack goods for the next level.</summary>
    bool LacksGoods(DGuidBuildLevelConfInfo next) =>
        next.ConsTab.Exists(price => state.Stock.GetValueOrDefault(price.ItemName).Amount < price.ItemVaule);

    /// <summary>
    /// Returns the condition about how many buildings of this kind are allowed, or null if the table has no limit.
    /// </summary>
    Condition? GetCountCondition(DGuidBuildLevelConfInfo next)
    {
        // The comparison with true also catches a level without a configuration and a type missing
        // from buildCount. Past this point maxCount is set.
        if (
            Tables.Get<DLevelConfigNWSerializer>() is not { } levels
            || levels.GetLevelConfig(state.Level)?.buildCount.TryGetValue(mBuildInfo!.Type, out var maxCount) != true
        )
            return null;
        // With 2 of 2 built and the level limit reached, this asks for the third building: a
        // result of 5 is named in the text, while one below 1 leaves only the counts.
        var levelForNextOne = levels.GetMinAllianceLevel(mBuildInfo.Type, state.BuiltCount + 1);
        string text;
        if (state.BuiltCount < maxCount)
            text = API.Text.GetUIString("PersonBuilding03", state.BuiltCount, maxCount); // "{0} of {1} built"
        else if (state.Level < next.GuildLevelLimit)
            text = API.Text.GetUIString("UI_AllianceLvUnlock", next.GuildLevelLimit);
        else if (levelForNextOne < 1)
            text = API.Text.GetUIString("PersonBuilding04", state.BuiltCount, maxCount); // "{0} of {1} built"
        else
            text = API.Text.GetUIString("UI_AllianceLvGetMore", state.BuiltCount, maxCount, levelForNextOne);
        // Both parts must hold: 1 of 2 built still fails at alliance level 3 if the limit is 4.
        return new(
            state.BuiltCount < maxCount && state.Level >= next.GuildLevelLimit,
            IconType.Build,
            "",
            text,
            API.Text.GetUIString(mBuildInfo.Condition)
        );
    }

    static Condition ResourceCondition(int kind, long needed, long owned) =>
        PersonalBuildUPanel.AmountCondition(
            IconType.Res,
            API.Text.GetUIString("UIResTypeIcon" + kind),
            API.Text.GetUIString("UIResType" + kind),
            needed,
            owned
        );
}
