namespace Outside.Battle;

/// <summary>The ten texts of a library's rules, by the names of their files.</summary>
public static class BattleTexts
{
    static readonly (string Name, Func<IBattleLibrary, string, bool> Load)[] all =
    [
        ("Formation", static (library, text) => library.NativeLoadFormationData(text, text.Length)),
        ("SubSoldierTypeData", static (library, text) => library.NativeLoadSoldierTypeData(text, text.Length)),
        ("TeamActorNum", static (library, text) => library.NativeLoadTeamActorNumData(text, text.Length)),
        ("SkillData", static (library, text) => library.NativeLoadSkillData(text, text.Length)),
        ("SkillCondition", static (library, text) => library.NativeLoadSkillConditionData(text, text.Length)),
        ("SkillEffect", static (library, text) => library.NativeLoadSkillEffectData(text, text.Length)),
        ("SkillEffectClassify", static (library, text) => library.NativeLoadSkillEffectClassifyInfo(text, text.Length)),
        ("Battle", static (library, text) => library.NativeLoadBattleConfigData(text, text.Length)),
        ("SkillEffectCondition", static (library, text) => library.NativeLoadSkillEffectConditionInfo(text, text.Length)),
        ("ChangeModel", static (library, text) => library.NativeLoadChangeModelData(text, text.Length)),
    ];

    /// <summary>In the order in which a library wants them.</summary>
    public static IEnumerable<string> Names => all.Select(static text => text.Name);

    /// <summary>Whether the library took it.</summary>
    public static bool Load(IBattleLibrary library, string name, string text) =>
        Array.Find(all, entry => entry.Name == name).Load?.Invoke(library, text) == true;
}
