using static Ordovan.GameLogic.UI.BuildingWorkPanel;
using Condition = Ordovan.GameLogic.UI.BuildingWorkPanel.ResLoopScrollItemData;

namespace Ordovan.GameLogic.UI;

/// <summary>
/// The conditions for the next level of a building of the alliance, with their texts. The server's FortFeature checks
/// the same ones.
/// </summary>
public static class FortConditions
{
    const string OrderIcon = "Item_Order";

    public static IEnumerable<Condition> List(FortWork work)
    {
        if (work.NextLevel is not { } next)
            yield break;
        if (
            next.EraLimit is [{ ItemName: var era }, ..]
            && API.DataService.Running<WorldTrendDataService>() is { } eras
        )
            yield return new(
                (int)eras.CurAgeId >= era,
                API.Text.GetUIString("AllianceNation300", eras.GetTrendName(era)) // "Era: {0}"
            )
            {
                Obstacle = API.Text.GetUIString(EraLimits.NeedsLaterEra),
            };
        var isNew = work.Fort.Level == 0;
        if (work.Alliance.Level < next.GuildLevelLimit)
        {
            var neededLevel = API.Text.GetUIString(FortRules.NeedsAllianceLevel, next.GuildLevelLimit);
            yield return new(IsMet: false, neededLevel) { Obstacle = neededLevel };
        }
        else if (isNew)
            yield return GetCountCondition(work);
        if (isNew)
            yield return new(
                API.Role.HasGuildRight(EAllianceRight.GUILD_AUZ_BUILD_GUILD_BUILD),
                API.Text.GetUIString("Fort_Right")
            );
        yield return AmountCondition(
            Condition.IconType.Item,
            OrderIcon,
            API.Text.GetUIString("UIAlliance_Orders"),
            next.Orders,
            work.Alliance.Orders
        ) with
        {
            Obstacle = API.Text.GetStringPlus(OrderStock.TooSmall),
        };
        // Upgrades also take goods from the building's own stores, which members fill.
        foreach (var goods in next.ConsTab)
            yield return ResourceCondition(goods, work.Stock.GetValueOrDefault(goods.ItemName).Amount) with
            {
                Obstacle = API.Text.GetUIString(FortRules.NeedsGoods),
            };
        foreach (var price in GetOwnPrices(next.UpgradeCapitalConsume, next.ItemConsume, next.UpgradeResourceConsume))
            yield return price;
    }

    /// <summary>Returns the message of the first missing condition that has one, or null.</summary>
    public static string? FindObstacle(IEnumerable<Condition> conditions) =>
        conditions
            .Where(static condition => !condition.IsMet)
            .Select(static condition => condition.Obstacle)
            .FirstOrDefault(static text => text is not null);

    /// <summary>
    /// Returns the condition about how many buildings of this kind the alliance can have at its level.
    /// </summary>
    static Condition GetCountCondition(FortWork work)
    {
        var kind = (int)work.Fort.Kind;
        var levels = Tables.Get<DLevelConfigNWSerializer>();
        var maxCount = levels?.GetLevelConfig(work.Alliance.Level)?.buildCount.GetValueOrDefault(kind) ?? 0;
        var explanation = API.Text.GetUIString(work.Kind?.Condition ?? "");
        var condition = CountCondition(work.BuiltCount, maxCount, explanation) with
        {
            Obstacle = API.Text.GetUIString(FortRules.HasAllOfKind),
        };
        var levelForNextOne = levels?.GetMinAllianceLevel(kind, work.BuiltCount + 1) ?? 0;
        if (condition.IsMet || levelForNextOne == 0)
            return condition;
        return condition with
        {
            Condition = API.Text.GetUIString("UI_AllianceLvGetMore", work.BuiltCount, maxCount, levelForNextOne),
        };
    }
}
