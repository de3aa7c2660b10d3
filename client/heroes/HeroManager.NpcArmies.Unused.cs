/*
 * Gets NPC armies from NpcArmies and copies their values into NpcArmyGeneralInfo, while the custom
 * hero lookups go straight to the serializers.
 */
namespace Ordovan.GameLogic.Manager;

// Other names for members of NpcArmies, and for tables that it reads.
public sealed partial class HeroManager
{
    public sealed class NpcArmyGeneralInfo
    {
        public List<General>? generals;
        public int level;
        public int soldierCount;
        public DFormationInfo? formation;
    }

    public NpcArmyGeneralInfo? GetGeneralsByNpcArmyId(int npcArmyId) =>
        NpcArmies.Find(npcArmyId) is { } army ? Describe(army) : null;

    /// <summary>
    /// Null gives an object with null generals and formation and zero numbers, whereas
    /// GetGeneralsByNpcArmyId returns null when no army is found.
    /// </summary>
    public NpcArmyGeneralInfo GetGeneralsByNPCArmyConfInfo(npc_army_confInfo? npc_Army_Conf) =>
        npc_Army_Conf is null ? new() : Describe(NpcArmies.Create(npc_Army_Conf));

    static NpcArmyGeneralInfo Describe(NpcArmy army) =>
        new()
        {
            generals = army.Heroes,
            level = army.Level,
            soldierCount = army.Soldiers,
            formation = army.Formation,
        };

    /// <summary>
    /// The index is used twice: to get the serializer, then to find the entry in it. Without a
    /// serializer the result is null.
    /// </summary>
    public CustomPropHeroInfo? GetCustomPropHero(int PropIndex) =>
        API.Serial.GetCombineSerializer<CustomPropHeroSerializer>(PropIndex)?.GetCustomPropHero(PropIndex);

    public CustomRecHeroInfo? GetCustomRecHeroInfo(int recIndex) =>
        API.Serial.GetCombineSerializer<CustomRecHeroSerializer>(recIndex)?.GetCustomRecHeroInfo(recIndex);
}
