using Ordovan.GameLogic.Scene.Fight;

namespace Ordovan.GameLogic.Tools;

/// <summary>
/// The console commands that run in the client. A line holds the command and its values, separated by single spaces.
/// </summary>
public static class GMCommands
{
    const string ShowTimer = "ShowHeroPanelTimer";
    const int DefaultDelay = 10;

    /// <param name="run">Runs another line of the console.</param>
    delegate bool Command(string[] values, Action<string> run);

    // The values are examples: the list beside the console shows them, and they can be edited there.
    static readonly (string Word, string Values, Command Run)[] commands =
    [
        // With 1, the window for choosing an item's content opens for every item. 0 switches this off again.
        ("CanSelect", "1", static (values, _) => RunOrIgnore(values, needed: 1, () =>
            {
                API.Setting.GM_CanSelect = values[0] == "1";
                API.CommonUI.ShowSystemText(
                    API.Text.GetUIString(API.Setting.GM_CanSelect ? "Console_MayChoose" : "Console_MayNotChoose")
                );
            })),
        // Test marches to a tile from the areas around it.
        ("patchs", "3 2253,2096 2 1,4 5", static (values, _) => ArmyTest.Around(values)),
        // Test marches to a tile from the given tiles.
        ("customPath", "2253,2096 2 1,4 5 2240,2090;2260,2110", static (values, _) => ArmyTest.From(values)),
        // Disconnects from the server.
        ("netclose", "", static (_, _) => Run(Helper.Net.Disconnect)),
        // Whether the battle library writes its messages to a file.
        ("BattleLog", "true", static (values, _) =>
            RunOrIgnore(values, needed: 1, () => NativeToolsEx.SetBattleLogEnable(Tolerant.Bool(values[0])))
        ),
        // Whether this client finds routes for the server.
        ("LocalFind", "true", static (values, _) => RunOrIgnore(values, needed: 1, () =>
            {
                if (Tolerant.Bool(values[0]))
                    API.DataService.Open<FindRoadService>();
                else
                    API.DataService.Close<FindRoadService>();
            })),
        // Whether the debug keys F1 and F4 are on.
        ("Keyboard", "true", static (values, _) =>
            RunOrPassOn(values, needed: 1, () => ShowFps.KeyBoard = Tolerant.Bool(values[0]))
        ),
        // Whether later battles on the screen ignore the heroes' skills (second value) and the heroes' values (third).
        ("BattleParam", "100 false false", static (values, _) =>
            RunOrPassOn(values, needed: 3, () =>
                NativeToolsEx.SetDebugParam(Tolerant.Int(values[0]), Tolerant.Bool(values[1]), Tolerant.Bool(values[2]))
            )
        ),
        // Takes all cities of the province to which the area belongs.
        ("occupyarea", "1", static (values, run) => RunOrPassOn(values, needed: 1, () =>
            {
                var map = MapResInitManager.INSTANCE.GetTileMapData();
                if (map?.GetAreaByIndex((ushort)Tolerant.Int(values[0])) is not { } area)
                    return;
                foreach (var other in map.GetSubRegionAreas(area.parent) ?? [])
                    run($"occupy_city {other.center.x} {other.center.y}");
            })),
        // Shows the window about a new hero: the hero, how many cards, and the delay in seconds.
        ("ShowHero", "Hero5001 1 1", static (values, _) => RunOrPassOn(values, needed: 1, () =>
            {
                Helper.Timer.DestroyTimer(ShowTimer);
                RunLater(values.Length > 2 ? Tolerant.Int(values[2]) : DefaultDelay, () =>
                    API.UIService.Open<ShowHeroCardPanelService>(
                        new ShowHeroCardPanelService.Arguments(
                            values[0],
                            values.Length > 1 ? Tolerant.Int(values[1]) : 1
                        )
                    )
                );
            })),
        // Shows the windows about a reward: the delay in seconds, the heading, and the items with their amounts.
        ("ShowReward", "1 Gift SpeedUp5m 3", static (values, _) => RunOrPassOn(values, needed: 3, () =>
            {
                var things = new Dictionary<string, int>();
                for (var i = 2; i + 1 < values.Length; i += 2)
                    things[values[i]] = Tolerant.Int(values[i + 1]);
                RunLater(Tolerant.Int(values[0]), () =>
                {
                    API.CommonUI.ShowWorldTreasureAwardPanel(values[1], things);
                    API.CommonUI.ShowAwardPanelByItem(things);
                });
            })),
        // Keeps battles on the screen after their end.
        ("SuperBattleDebugMode", "", static (_, _) => Run(static () => API.Setting.SuperBattleDebugMode = true)),
        // Hides the flags, effects or buttons of battles (0), or shows them again.
        ("ShowBattle", "Flags 0", static (values, _) =>
            values.Length > 1 && ShowBattle(values[0], isVisible: values[1] != "0")
        ),
        // Lets armies set out without a confirmation.
        ("QuickAttack", "", static (_, _) => Run(static () => API.Setting.QuickAttack = true)),
        // Whether the main screen has the size for phones.
        ("ChangeMain", "1", static (values, _) => RunOrPassOn(values, needed: 1, () =>
            {
                API.Setting.ForceMainPanelToPhoneMode = values[0] == "1";
                API.UIService.Get<MainPanelService>()?.UpdateScreenResolution();
            })),
        // Shows the heroes' numbers after their names.
        ("ShowObjIndex", "", static (_, _) => Run(static () => API.Setting.ShowObjIndex = true)),
        // Offers all kinds of sweeps, whatever the configuration says.
        ("OpenAutoSaoDang", "", static (_, _) => Run(static () => API.Setting.OpenAutoSaoDang = true)),
        // Sets the look of the player's ships.
        ("SetBoatStyle", "1", static (values, _) =>
            RunOrPassOn(values, needed: 1, () => API.Setting.BoatType = Tolerant.Int(values[0]))
        ),
        // Covers an area (1) or a province (another number) with fog again. The second value is its id.
        ("TestCoverFog", "1 1", static (values, _) =>
            RunOrIgnore(values, needed: 2, () =>
                API.DataService.Running<FogWarService>()?.TestCoverFog(Tolerant.Int(values[0]), Tolerant.Int(values[1]))
            )
        ),
        // Hides the buttons for players of the game hall, and the one of this console.
        ("HideQQ", "", static (_, _) => Run(static () =>
            {
                API.UIService.Get<MainPanelService>()?.SetQQButtonActive(false);
                API.UIService.Get<MainPanelService>()?.SetGmButtonActive(false);
            })),
        // Switches between full screen and window.
        ("FULLSCREEN", "", static (_, _) => Run(static () => Screen.Full = !Screen.Full)),
        // Opens any window by its name. The values after the name are the window's arguments.
        ("open", "ChallengePanel 2", static (values, _) =>
            values.Length > 0
            && API.GoToTools.OpenPanel(
                values[0],
                values.Length > 1
                    ? VarStores.Of([.. values[1..].Select(static value => (object?)Tolerant.Int(value))])
                    : null
            )
        ),
        // Follows a row of the table GoTo.
        ("goto", "1", static (values, _) => values.Length > 0 && API.GoToTools.GoTo(Tolerant.Int(values[0]))),
    ];

    /// <summary>Each command, with an example line.</summary>
    public static IEnumerable<(string Word, string Line)> Examples =>
        commands
            .Select(static command => (command.Word, $"{command.Word} {command.Values}".TrimEnd()))
            .Append(("CityPanel", "CityPanel"))
            .Order();

    /// <summary>Runs a command. Returns false if the server has to run it.</summary>
    /// <param name="run">Runs another line, for commands that consist of several.</param>
    public static bool OnLocalGM(string value, Action<string> run)
    {
        if (value == "CityPanel")
        {
            API.UIService.Open<CityPanleService>();
            API.UIService.Close<GMPanelService>();
            return true;
        }
        var words = value.Split(' ');
        var known = Array.Find(commands, command => words[0].Equals(command.Word, StringComparison.OrdinalIgnoreCase));
        return known.Run is not null && known.Run(words[1..], run);
    }

    /// <summary>Shows or hides a part of the battle view.</summary>
    static bool ShowBattle(string part, bool isVisible)
    {
        switch (part)
        {
            case "Flags":
                API.Setting.ShowBattleFlag = isVisible;
                break;
            case "Effects":
                API.Setting.ShowBattleEffect = isVisible;
                break;
            case "Buttons":
                API.Setting.ShowBattleUI = isVisible;
                API.UIService.Running<FightMainPanelService>()?.SwitchShow();
                break;
            default:
                return false;
        }
        return true;
    }

    /// <summary>Runs an action and returns true, which means that the server doesn't have to run the command.</summary>
    static bool Run(Action action)
    {
        action();
        return true;
    }

    /// <summary>
    /// Runs an action if the line contains enough values. Otherwise returns false, and the line is sent to the server.
    /// </summary>
    static bool RunOrPassOn(string[] values, int needed, Action action) => values.Length >= needed && Run(action);

    /// <summary>Runs an action if the line contains enough values. The line is never sent to the server.</summary>
    static bool RunOrIgnore(string[] values, int needed, Action action)
    {
        RunOrPassOn(values, needed, action);
        return true;
    }

    static void RunLater(int seconds, Action action) =>
        Helper.Timer.CreateNormalTimer(ShowTimer, Math.Max(1, seconds), _ => action());
}
