/*
 * Ties the name of each rule text to the two library calls that load and remove it, so that
 * callers can work with names alone. A caller goes through Names, fetches each text and hands it
 * to Load, and Drop later clears the library again. Nothing is remembered here about which texts
 * are loaded; that state is in the library passed in.
 */
namespace Outside.Battle;

/// <summary>The ten texts with the rules of a battle library, by the names of their files.</summary>
public static class BattleTexts
{
    /// <summary>
    /// The order of the entries is the order of Names, so moving one changes the order in which
    /// callers load. Load compares names exactly: "battle" doesn't find "Battle". Find then returns
    /// an empty entry whose Load is null, and the result is false, the same as for a text that the
    /// library rejects. A new text needs its entry here with both calls, or Drop would leave it in
    /// the library.
    /// </summary>
    static readonly (string Name, Func<IBattleLibrary, string, bool> Load, Action<IBattleLibrary> Drop)[] all =
    [
        (
            "Formation",
            static (library, text) => library.NativeLoadFormationData(text, text.Length),
            static library => library.NativeFormationDataDestory()
        ),
        (
            "SubSoldierTypeData",
            static (library, text) => library.NativeLoadSoldierTypeData(text, text.Length),
            static library => library.NativeSoldierTypeDataDestory()
        ),
        (
            "TeamActorNum",
            static (library, text) => library.NativeLoadTeamActorNumData(text, text.Length),
            static library => library.NativeTeamActorNumDataDestory()
        ),
        (
            "SkillData",
            static (library, text) => library.NativeLoadSkillData(text, text.Length),
            static library => library.NativeSkillDataDestory()
        ),
        (
            "SkillCondition",
            static (library, text) => library.NativeLoadSkillConditionData(text, text.Length),
            static library => library.NativeSkillConditionDataDestory()
        ),
        (
            "SkillEffect",
            static (library, text) => library.NativeLoadSkillEffectData(text, text.Length),
            static library => library.NativeSkillEffectDataDestory()
        ),
        (
            "SkillEffectClassify",
            static (library, text) => library.NativeLoadSkillEffectClassifyInfo(text, text.Length),
            static library => library.NativeSkillEffectClassifyInfoDestory()
        ),
        (
            "Battle",
            static (library, text) => library.NativeLoadBattleConfigData(text, text.Length),
            static library => library.NativeBattleConfigDataDestory()
        ),
        (
            "SkillEffectCondition",
            static (library, text) => library.NativeLoadSkillEffectConditionInfo(text, text.Length),
            static library => library.NativeSkillEffectConditionInfoDestory()
        ),
        (
            "ChangeModel",
            static (library, text) => library.NativeLoadChangeModelData(text, text.Length),
            static library => library.NativeChangeModelDataDestory()
        ),
    ];

    /// <summary>Names of the texts, in the order in which a battle library needs them.</summary>
    public static IEnumerable<string> Names => all.Select(static text => text.Name);

    /// <summary>Loads a text, and returns whether the library accepted it.</summary>
    public static bool Load(IBattleLibrary library, string name, string text) =>
        Array.Find(all, entry => entry.Name == name).Load?.Invoke(library, text) == true;

    /// <summary>Removes all texts from the library.</summary>
    public static void Drop(IBattleLibrary library)
    {
        // Removes each text whether or not it was loaded. BattleSim builds its rules again at
        // every removal: with all ten loaded, it adds nine texts again after the first, then eight
        // and so on, 45 in total.
        foreach (var text in all)
            text.Drop(library);
    }
}
