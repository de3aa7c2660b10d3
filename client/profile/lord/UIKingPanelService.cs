using System.Globalization;

namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window with the player's holdings, their limits, and what the troops consume in an hour. Starting the service
/// alone doesn't show it, see <see cref="OpenWindow"/>.
/// </summary>
public sealed partial class UIKingPanelService : BaseService
{
    /// <summary>The lines about holdings: the text key of each label, and the number behind it.</summary>
    static readonly (string Label, Func<int> GetNumber)[] holdings =
    [
        ("MainCityLevel", static () => API.Role.MainCityLevel),
        ("SubCityCount", static () => API.Role.SubCityCount),
        ("PartCityMaxCounts", static () => API.Role.PartCityMaxCount),
        ("PartCityCount", static () => API.DataService.Running<CityInfoService>()?.ExtraCityList.Count ?? 0),
        ("ExtraCityMaxCounts", static () => API.Role.ExtraCityMaxCount),
        ("GridAmount", static () => API.Role.GridAmount),
        ("GridMaxAmount", static () => API.Role.GridMaxAmount),
        ("ArmyCount", static () => API.DataService.Running<ArmyInfoService>()?.ArmyCount ?? 0),
        ("CreateArmyMaxCounts", static () => API.Role.CreateArmyMaxCount),
    ];

    /// <summary>The text keys of the lines about consumption, in the order of the resources' numbers.</summary>
    static readonly string[] consumptionKeys =
    [
        "ArmyConsumeCrop",
        "ArmyConsumeWood",
        "ArmyConsumeMetal",
        "ArmyConsumeStone",
    ];

    UIKingPanel? mPanel;

    public static void OpenWindow()
    {
        API.UIService.Open<UIKingPanelService>();
        API.UIService.Running<UIKingPanelService>()?.OnPanelShow(CreateText(GetConsumption()));
    }

    protected override void OnStart(VarStore? varStore)
    {
        FollowAll(
            Refresh,
            RolePropertyManager.MAINCITYLEVEL,
            RolePropertyManager.SUBCITYCOUNT,
            RolePropertyManager.PARTCITYMAXCOUNTS,
            RolePropertyManager.EXTRACITYMAXCOUNTS,
            RolePropertyManager.GRIDAMOUNT,
            RolePropertyManager.GRIDMAXAMOUNT,
            RolePropertyManager.CREATEARMYMAXCOUNTS
        );
        ListenToAll(
            Refresh,
            EventDefine.ExtraCityRecord_Change,
            EventDefine.ArmyInfoDataView_Change,
            EventDefine.ResourceRecord_Change
        );
    }

    protected override void OnStop()
    {
        mPanel?.RemoveEventListeners();
        mPanel = null;
        Helper.GUI.HidePanel<UIKingPanel>();
    }

    protected override void OnDestroy() => Helper.GUI.DestroyPanel<UIKingPanel>();

    void OnPanelShow(string text)
    {
        mPanel = Helper.GUI.ShowPanel<UIKingPanel>(VarStores.Of(text));
        mPanel?.AddEventListener(DispatchEventDefine.UIEVENT_CLOSE, OnCloseHandler);
    }

    void OnCloseHandler(BubbleEventBase e) => API.UIService.Close(this);

    void Refresh()
    {
        if (mPanel is { UIPrefab: not null } panel)
            panel.UpdateContent(CreateText(GetConsumption()));
    }

    /// <summary>Returns what the troops consume of each resource in an hour.</summary>
    static List<(int Kind, int Amount)> GetConsumption() =>
        (API.DataService.Running<ResourceInfoService>()?.ResourceList ?? []).ConvertAll(static stock =>
            ((int)stock.sType, stock.mHourConsume)
        );

    /// <summary>Returns the lines about holdings, and one for each resource that the troops consume.</summary>
    static string CreateText(List<(int Kind, int Amount)> consumption) =>
        string.Join(
            '\n',
            [
                .. holdings.Select(static line =>
                    API.Text.GetUIString(line.Label) + line.GetNumber().ToString(CultureInfo.InvariantCulture)
                ),
                .. Enumerable
                    .Range(1, consumptionKeys.Length)
                    .Select(kind => GetArmyConsume(kind, consumption.Find(entry => entry.Kind == kind).Amount)),
            ]
        );

    /// <summary>
    /// Returns the text about what the troops consume of a resource in an hour, or an empty string if it is 0.
    /// </summary>
    /// <param name="key">The number of the resource, starting at 1.</param>
    public static string GetArmyConsume(int key, int value) =>
        value != 0 && key >= 1 && key <= consumptionKeys.Length
            ? API.Text.GetUIString(consumptionKeys[key - 1], value)
            : "";
}
