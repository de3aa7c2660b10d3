namespace Ordovan.GameLogic.Service;

/// <summary>One command of the console's list, or several that belong together.</summary>
public sealed record GMItem(string Name, IReadOnlyList<string> Commands);

/// <summary>A menu of the console's list.</summary>
public sealed record GMMenuItem(string Name, IReadOnlyList<GMItem> Items);

/// <summary>
/// The developers' console, which is available only if the program was started with --console. A setting contains the
/// address of its list of commands. Without this setting, a built-in list is shown.
/// </summary>
public sealed class GMPanelService : WindowService<GMPanel>
{
    protected override void OnStart(VarStore? varStore) =>
        Listen<string>(EventDefine.GM_Command, text => Shown?.AddGMResult(text, isMine: false));

    protected override void OnPanel(GMPanel panel) => panel.On<string>(GMPanel.Execute, SendGMMessage);

    protected override void OnShown(GMPanel panel) => Load(panel);

    /// <summary>Fills the list of commands from the address in the settings, or with the built-in ones.</summary>
    void Load(GMPanel panel)
    {
        var list = Config.GetUpdaterConfig("GMCommands");
        if (!list.StartsWith("https://", StringComparison.Ordinal))
            panel.Fill(BuiltInList);
        else
            WebStreamLoader.Instance.ReadStream(list, (_, status, text, _) =>
            {
                if (Status == ServiceBaseManager.Running)
                    panel.Fill(status == WebLoadStatus.WLS_SUCCESS ? Read(text) : BuiltInList);
            });
    }

    /// <summary>The built-in list: the client's own commands, and "help" for those of the server.</summary>
    static List<GMMenuItem> BuiltInList =>
        [
            new(
                API.Text.GetUIString("Console_Game"),
                [.. GMCommands.Examples.Select(static example => new GMItem(example.Word, [example.Line]))]
            ),
            new(API.Text.GetUIString("Console_Server"), [new("help", ["help"])]),
        ];

    /// <summary>
    /// Reads the list from XML. A Property is a menu and holds GM elements, the commands. Commands with several steps
    /// have a SubCommand for each.
    /// </summary>
    public static List<GMMenuItem> Read(string text)
    {
        try
        {
            return
            [
                .. System
                    .Xml.Linq.XDocument.Parse(text)
                    .Root!.Elements("Property")
                    .Select(static menu => new GMMenuItem(
                        menu.Attribute("Name")?.Value ?? "",
                        [
                            .. menu.Elements("GM")
                                .Select(static command => new GMItem(
                                    command.Attribute("Desc")?.Value ?? "",
                                    [
                                        .. (
                                            command.Elements("SubCommand").Any()
                                                ? command.Elements("SubCommand")
                                                : [command]
                                        ).Select(static step => step.Attribute("Command")?.Value ?? ""),
                                    ]
                                )),
                        ]
                    )),
            ];
        }
        catch (System.Xml.XmlException e)
        {
            LogHelper.LogError("The console's list can't be read: ", e.Message);
            return [];
        }
    }

    /// <summary>Runs a command in the client, or sends it to the server if the client doesn't know it.</summary>
    void SendGMMessage(string value)
    {
        if (value.Length == 0)
            return;
        Shown?.AddGMResult(value, isMine: true);
        if (LaunchInfo.bGM && !GMCommands.OnLocalGM(value, SendGMMessage))
            Helper.Net.SendGM(value);
    }
}
