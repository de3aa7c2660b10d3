using Ordovan.GameLogic.Scene.Fight;

namespace Ordovan.GameLogic.Tools;

/// <summary>What the console does without the server. A command begins the line; its values follow, each after one blank.</summary>
public static class GMCommands
{
    const string ShowTimer = "ShowHeroPanelTimer";
    const int UsualDelay = 10;

    delegate bool Command(string[] values, Action<string> say);

    static readonly (string Word, Command Run)[] all =
    [
        ("CanSelect", static (v, _) => Set(v, 1, () => API.Setting.GM_CanSelect = v[0] == "1") || true),
        ("patchs", static (v, _) => ArmyTest.Around(v)),
        ("customPath", static (v, _) => ArmyTest.From(v)),
        ("netclose", static (_, _) => Done(Helper.Net.Disconnect)),
        ("BattleLog", static (v, _) => Set(v, 1, () => NativeToolsEx.SetBattleLogEnable(Tolerant.Bool(v[0]))) || true),
        ("LocalFind", static (v, _) => Set(v, 1, () =>
        {
            if (Tolerant.Bool(v[0])) API.DataService.Open<FindRoadService>();
            else API.DataService.Close<FindRoadService>();
        })),
        ("Keyboard", static (v, _) => Set(v, 1, () => ShowFps.KeyBoard = Tolerant.Bool(v[0]))),
        ("BattleParam", static (v, _) => Set(v, 3, () => NativeToolsEx.SetDebugParam(Tolerant.Int(v[0]), Tolerant.Bool(v[1]), Tolerant.Bool(v[2])))),
        ("occupyarea", static (v, say) => Set(v, 1, () =>
        {
            var map = MapResInitManager.INSTANCE.GetTileMapData();
            if (map?.GetAreaByIndex((ushort)Tolerant.Int(v[0])) is not { } area) return;
            foreach (var other in map.GetSubRegionAreas(area.parent) ?? []) say($"occupy_city {other.center.x} {other.center.y}");
        })),
        ("ShowHero", static (v, _) => Set(v, 1, () =>
        {
            Helper.Timer.DestroyTimer(ShowTimer);
            Later(v.Length > 2 ? Tolerant.Int(v[2]) : UsualDelay, () => API.UIService.Open<ShowHeroCardPanelService>(VarStores.Of(v[0], v.Length > 1 ? Tolerant.Int(v[1]) : 1)));
        })),
        ("ShowReward", static (v, _) => Set(v, 3, () =>
        {
            var things = new Dictionary<string, int>();
            for (var i = 2; i + 1 < v.Length; i += 2) things[v[i]] = Tolerant.Int(v[i + 1]);
            Later(Tolerant.Int(v[0]), () => API.CommonUI.ShowAwardPanelByItem(things));
        })),
        ("SuperBattleDebugMode", static (_, _) => Done(static () => API.Setting.SuperBattleDebugMode = true)),
        ("QuickAttack", static (_, _) => Done(static () => API.Setting.QuickAttack = true)),
        ("ChangeMain", static (v, _) => Set(v, 1, () =>
        {
            API.Setting.ForceMainPanelToPhoneMode = v[0] == "1";
            API.UIService.Get<MainPanelService>()?.UpdateScreenResolution();
        })),
        ("ShowObjIndex", static (_, _) => Done(static () => API.Setting.ShowObjIndex = true)),
        ("OpenAutoSaoDang", static (_, _) => Done(static () => API.Setting.OpenAutoSaoDang = true)),
        ("SetBoatStyle", static (v, _) => Set(v, 1, () => API.Setting.BoatType = Tolerant.Int(v[0])) || true),
        ("TestCoverFog", static (v, _) => Set(v, 2, () => API.DataService.Running<FogWarService>()?.TestCoverFog(Tolerant.Int(v[0]), Tolerant.Int(v[1]))) || true),
        ("HideQQ", static (_, _) => Done(static () =>
        {
            API.UIService.Get<MainPanelService>()?.SetQQButtonActive(false);
            API.UIService.Get<MainPanelService>()?.SetGmButtonActive(false);
        })),
        ("FULLSCREEN", static (_, _) => Done(static () => Screen.Full = !Screen.Full)),
        // Any window by its name, as RepairPanel.
        ("open", static (v, _) => v.Length > 0 && API.GoToTools.OpenPanel(v[0], null)),
        ("goto", static (v, _) => v.Length > 0 && API.GoToTools.GoTo(Tolerant.Int(v[0]))),
    ];

    public static IEnumerable<string> Words => all.Select(static command => command.Word).Append("CityPanel").Order();

    /// <summary>False for what the server has to do.</summary>
    /// <param name="say">For commands that consist of others.</param>
    public static bool OnLocalGM(string value, Action<string> say)
    {
        if (value == "CityPanel")
        {
            API.UIService.Open<CityPanleService>();
            API.UIService.Close<GMPanelService>();
            return true;
        }
        var words = value.Split(' ');
        var known = Array.Find(all, command => words[0].Equals(command.Word, StringComparison.OrdinalIgnoreCase));
        return known.Run is not null && known.Run(words[1..], say);
    }

    static bool Done(Action action)
    {
        action();
        return true;
    }

    /// <summary>Nothing happens without enough values.</summary>
    static bool Set(string[] values, int needed, Action action) => values.Length >= needed && Done(action);

    static void Later(int seconds, Action action) => Helper.Timer.CreateNormalTimer(ShowTimer, Math.Max(1, seconds), _ => action());
}
