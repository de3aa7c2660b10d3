namespace Ordovan.GameLogic.Service;

/// <summary>The bonuses that talents from books add to a hero's values.</summary>
public sealed partial class HeroBuffDataSvr : BaseService
{
    const int ByPack = 1;
    const int ByBuff = 2;

    /// <summary>Returns the sum of the talents' bonuses. A talent that is in the list twice counts twice.</summary>
    public static Dictionary<string, float> GetBuffAddProp(IEnumerable<DFreeTalentItemInfo?> talents) =>
        HeroManager.SumValues(
            talents
                .OfType<DFreeTalentItemInfo>()
                .SelectMany(static talent => GetPacks(talent.TalentEffectType, talent.TalentEffect))
                .Select(HeroManager.GetPack)
        );

    /// <summary>Returns the ids of the packs of values that a talent's effect consists of.</summary>
    /// <param name="effectKind">Whether the effect is a pack of values, or a buff whose effects contain packs.</param>
    static IEnumerable<int> GetPacks(int effectKind, int effect) =>
        effectKind switch
        {
            ByPack => [effect],
            ByBuff => (Tables.Get<BufferSerializer>()?.GetBufferInfo(effect.ToString())?.EffectID ?? "")
                .Split(',', StringSplitOptions.RemoveEmptyEntries)
                .Select(static id => Tables.Get<EffectTypeSerializer>()?.GetEffectTypeInfo(Tolerant.Int(id)))
                .OfType<EffectTypeInfo>()
                .Select(static type => Tolerant.Int(type.Packages)),
            _ => [],
        };
}
