namespace Ordovan.GameLogic.Manager;

// NPC armies and their heroes, for display.
public sealed partial class HeroManager
{
    /// <summary>An NPC army. It has no heroes if the configuration doesn't contain the army.</summary>
    public sealed class NpcArmyGeneralInfo
    {
        public List<General>? generals;
        public int level;
        public int soldierCount;
        public DFormationInfo? formation;
    }

    /// <summary>Returns an NPC army with its heroes, or null if there is no such army.</summary>
    public NpcArmyGeneralInfo? GetGeneralsByNpcArmyId(int npcArmyId) =>
        API.Serial.GetCombineSerializer<npc_army_confSerializer>(npcArmyId)?.GetNpcArmy(npcArmyId) is { } army
            ? GetGeneralsByNPCArmyConfInfo(army)
            : null;

    /// <summary>Returns the heroes of an NPC army, or an empty list if there is no such army.</summary>
    public List<General> GetGuards(int npcArmyId) =>
        Tables.Get<npc_army_confSerializer>()?.GetNpcArmy(npcArmyId) is { } army
            ? GetGeneralsByNPCArmyConfInfo(army).generals ?? []
            : [];

    /// <summary>Returns an NPC army with its heroes. It is empty if the army or its formation doesn't exist.</summary>
    public NpcArmyGeneralInfo GetGeneralsByNPCArmyConfInfo(npc_army_confInfo? npc_Army_Conf)
    {
        if (
            npc_Army_Conf is not { } army
            || Tables.Get<DFormationSer>()?.GetFormationById(army.FormationID) is not { } formation
        )
        {
            LogHelper.LogError("Get FormationInfo Fail ,FormationID= ", npc_Army_Conf?.FormationID);
            return new();
        }
        return new()
        {
            formation = formation,
            level = army.Level,
            soldierCount = army.Soliders,
            generals = [.. army.Arrays.Select(CreateNpcHero).OfType<General>()],
        };
    }

    public CustomPropHeroInfo? GetCustomPropHero(int PropIndex) =>
        API.Serial.GetCombineSerializer<CustomPropHeroSerializer>(PropIndex)?.GetCustomPropHero(PropIndex);

    public CustomRecHeroInfo? GetCustomRecHeroInfo(int recIndex) =>
        API.Serial.GetCombineSerializer<CustomRecHeroSerializer>(recIndex)?.GetCustomRecHeroInfo(recIndex);

    /// <summary>Returns the strength of these heroes with their current soldiers.</summary>
    /// <param name="times">The number of such armies that have to be beaten.</param>
    /// <param name="lostPercent">The percentage of soldiers that the terrain costs before the fight.</param>
    public static double GetStrength(IEnumerable<General> heroes, int times = 1, int lostPercent = 0) =>
        Forecast.Strength(heroes.Select(hero => CreateTeam(hero, lostPercent)), times);

    /// <summary>Returns the values of a hero's soldiers for the forecast of a fight.</summary>
    /// <param name="lostPercent">The percentage of soldiers that the terrain costs before the fight.</param>
    static Forecast.Team CreateTeam(General hero, int lostPercent)
    {
        if (Tables.Get<SoldierSubTypeLvSerializer>()?.GetSoldierInfoByType(hero.nSoldierLvType) is not { } soldier)
            return default;
        return new(
            Forecast.RemainingSoldiers(hero.nCurSoldiers, lostPercent),
            hero.Attack + soldier.SubAttack,
            hero.Defense + soldier.SubDef,
            Forecast.DamagePerSecond(
                soldier.SubMeleeAtk,
                soldier.SubMeleeAtkSpeed,
                soldier.SubRemoteAtk,
                soldier.SubRemoteAtkSpeed
            )
        );
    }

    General? CreateNpcHero(PropertyInfo entry, int index)
    {
        const int fullStamina = 100;
        if (GetHeroInfoByHeroId(entry.Config) is not { } card)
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
        if (GetPack(hero.nGrowthAddID) is { } valuesPerLevel)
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
        if (entry.ReloadProp > 0 && GetCustomPropHero(entry.ReloadProp) is { } customValues)
        {
            hero.nSoldierLvType = customValues.SoldierLvType;
            hero.nStage = customValues.Stage;
            // The soldiers that the hero leads must be among those on the card.
            if (hero.nChangeType is [.., _] soldierTypes && !soldierTypes.Contains(customValues.SoldierLvType))
                soldierTypes[^1] = customValues.SoldierLvType;
        }
        if (entry.ReloadRec > 0 && GetCustomRecHeroInfo(entry.ReloadRec) is { } customSkills)
        {
            hero.strSkill = customSkills.Skill_rec.GetSkill(hero.strSkill) ?? "";
            hero.skillLevel = customSkills.Skill_rec.SkillLevel;
        }
        return hero;
    }
}
