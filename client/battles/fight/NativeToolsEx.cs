using Outside.Battle;

namespace Ordovan.GameLogic.Scene.Fight;

/// <summary>The only way to the battle library.</summary>
public static class NativeToolsEx
{
    static readonly HashSet<string> taken = [];

    static NativeToolsEx() => StaticState.OnReset(static () =>
    {
        Library = new BattleSim();
        taken.Clear();
    });

    public static IBattleLibrary Library { get; set; } = new BattleSim();
    public static string Version => Library.NativeGetVersionInfo();

    /// <summary>The rules, each text once; one that fails is tried again with the next battle.</summary>
    public static bool LoadBattleData()
    {
        var all = true;
        foreach (var name in BattleTexts.Names)
        {
            if (taken.Contains(name)) continue;
            if (Helper.Asset.LoadAsset<TextAsset>(ResourceDefine.FightConfigPath + name) is { } text && BattleTexts.Load(Library, name, text.Text)) taken.Add(name);
            else all = false;
        }
        return all;
    }

    /// <returns>The battle, or 0.</returns>
    public static long CrateBattleWar(byte[] ground, uint seed, uint terrain, string id)
    {
        var battle = Library.NativeCrateBattle(ground, terrain, seed, id);
        if (battle != 0) Library.NativeSetDebugParam(battle, new() { actorCount = 1 });
        return battle;
    }

    // On the battlefield: across it, and into its depth. The last known place holds for whom the library knows none.

    public static Vector2 GetActorPos(long actor, Vector2 known)
    {
        var at = default(ActorPos);
        return Library.NativeGetActorPos(actor, ref at) ? new(at.x, at.z) : known;
    }

    public static Vector2 GetTeamPos(long team, Vector2 known)
    {
        var at = default(ActorPos);
        return Library.NativeGetTeamPos(team, ref at) ? new(at.x, at.z) : known;
    }
}
