namespace Ordovan.GameLogic.Service;

/// <summary>What heroes can still learn from the masters and the small treasures on the map.</summary>
public static class HeroLessons
{
    /// <summary>
    /// Returns how much a hero can learn from masters of this kind and level in the current era, or null when the era
    /// has no limit.
    /// </summary>
    public static int? GetLimit(int kind, int level)
    {
        if (
            API.DataService.Running<WorldTrendDataService>() is not { } era
            || Tables.Get<PropTopLimitSerializer>()?.Get((int)era.CurAgeId)?.PropLimit is not { } eraLimit
        )
            return null;
        var levelLimit = Tables.Get<PropLimitByLevelSerializer>()?.GetPropLimitByLevelInfoByLevel(level)?.PropLimit;
        return MasterLessons.Limit(kind, eraLimit, levelLimit);
    }

    /// <summary>
    /// Returns whether all these heroes have learned everything that the master at this place can teach.
    /// </summary>
    public static bool HaveLearnedAll(List<General> heroes, IntVector2 place)
    {
        if (
            WorldMapManager.Instance?.GetTileByDataCoord(place.x, place.y) is not { } tile
            || Tables.Get<DynamicResHeroSerializer>()?.GetResourceInfoByType(tile.resId) is not { } lesson
            || GetLimit(tile.resId, tile.resLevel) is not { } limit
        )
            return false;
        Func<General, float>? getLearned = lesson.ResProp switch
        {
            nameof(General.AtkResAdd) => static hero => hero.AtkResAdd,
            nameof(General.DefResAdd) => static hero => hero.DefResAdd,
            nameof(General.DevelopResAdd) => static hero => hero.DevelopResAdd,
            nameof(General.PolicyResAdd) => static hero => hero.PolicyResAdd,
            _ => null,
        };
        return getLearned is not null && heroes.Count > 0 && heroes.TrueForAll(hero => getLearned(hero) >= limit);
    }

    /// <summary>Returns whether there is a treasure at this place that gives none of these heroes experience.</summary>
    public static bool GainNoExperience(List<General> heroes, IntVector2 place) =>
        WorldMapManager.Instance?.WorldTile.GetTileInfo(place.x, place.y) is { } tile
        && Tables.Get<DResMaxLevelSer>()?.GetByResTypeAndResLv(tile.SmallTreasureResID, tile.SmallTreasureLevel)
            is { } treasure
        && heroes.TrueForAll(hero => hero.nLevel >= treasure.MaxLevel || !HeroLevelCap.CanGainExperience(hero));
}
