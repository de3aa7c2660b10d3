namespace Ordovan.GameLogic.Manager;

/// <summary>An NPC army, for display.</summary>
/// <param name="Heroes">The heroes. Empty if the army's formation doesn't exist.</param>
public sealed record NpcArmy(List<General> Heroes, int Level, int Soldiers, DFormationInfo? Formation);

/// <summary>The NPC armies that players can fight, for example on land or in challenges.</summary>
public static class NpcArmies
{
    /// <summary>Returns an army with its heroes, or null if there is no such army.</summary>
    public static NpcArmy? Find(int id) =>
        API.Serial.GetCombineSerializer<npc_army_confSerializer>(id)?.GetNpcArmy(id) is { } row ? Create(row) : null;

    /// <summary>Returns the heroes of an army, or an empty list if there is no such army.</summary>
    public static List<General> GetHeroes(int id) => Find(id)?.Heroes ?? [];

    public static NpcArmy Create(npc_army_confInfo row)
    {
        if (Tables.Get<DFormationSer>()?.GetFormationById(row.FormationID) is { } formation)
            return new([.. row.Arrays.Select(CreateHero).OfType<General>()], row.Level, row.Soliders, formation);
        LogHelper.LogError("Get FormationInfo Fail ,FormationID= ", row.FormationID);
        return new([], 0, 0, null);
    }

    static General? CreateHero(PropertyInfo entry, int index)
    {
        const int fullStamina = 100;
        if (Tables.Get<HeroSerializer>()?.GetHeroInfoByHeroId(entry.Config) is not { } card)
            return null;
        var hero = new General(card, bHandBook: false, nLevel: 1, soldierLvType: 0)
        {
            nCurSoldiers = entry.Soliders,
            nMaxSoldiers = entry.Soliders,
            nArmyIndex = index + 1,
            nLevel = entry.Level,
            nStamina = fullStamina,
            nMaxStamina = fullStamina,
        };
        if (HeroManager.GetPack(hero.nGrowthAddID) is { } valuesPerLevel)
        {
            hero.Attack += valuesPerLevel.AtkAdd * (entry.Level - 1);
            hero.Defense += valuesPerLevel.DefAdd * (entry.Level - 1);
        }
        // Show the experience bar as almost full: one point is missing for the next level.
        if (Tables.Get<HeroLevelSerializer>()?.GetHeroLevelInfo(entry.Level) is { } level)
        {
            hero.lExp = level.Exp - 1;
            hero.lMaxExp = level.Exp;
        }
        Customize(hero, entry);
        return hero;
    }

    /// <summary>Applies the values and skills that the hero has in this army instead of those on their card.</summary>
    static void Customize(General hero, PropertyInfo entry)
    {
        if (
            entry.ReloadProp > 0
            && API
                .Serial.GetCombineSerializer<CustomPropHeroSerializer>(entry.ReloadProp)
                ?.GetCustomPropHero(entry.ReloadProp)
                is { } customValues
        )
        {
            hero.nSoldierLvType = customValues.SoldierLvType;
            hero.nStage = customValues.Stage;
            // The soldiers that the hero leads must be among those on the card.
            if (hero.nChangeType is [.., _] soldierTypes && !soldierTypes.Contains(customValues.SoldierLvType))
                soldierTypes[^1] = customValues.SoldierLvType;
        }
        if (
            entry.ReloadRec > 0
            && API
                .Serial.GetCombineSerializer<CustomRecHeroSerializer>(entry.ReloadRec)
                ?.GetCustomRecHeroInfo(entry.ReloadRec)
                is { } customSkills
        )
        {
            hero.strSkill = customSkills.Skill_rec.GetSkill(hero.strSkill) ?? "";
            hero.skillLevel = customSkills.Skill_rec.SkillLevel;
        }
    }
}
