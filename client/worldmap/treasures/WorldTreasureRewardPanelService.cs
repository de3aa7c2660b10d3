namespace Ordovan.GameLogic.Service;

/// <summary>
/// The service of the window with the content of a treasure. The server sends the contents and the treasure in two
/// messages, in any order, so the first one waits for the other. <see cref="DropItemDataService"/> receives both.
/// </summary>
public sealed partial class WorldTreasureRewardPanelService : BaseService
{
    // The contents that wait for their text and the texts that wait for their contents, for small and for great
    // treasures.
    readonly (Queue<List<AwardItemCellData>> Lists, Queue<string> Texts) smallTreasures = ([], []);

    readonly (Queue<List<AwardItemCellData>> Lists, Queue<string> Texts) greatTreasures = ([], []);

    protected override void OnStop()
    {
        smallTreasures.Lists.Clear();
        smallTreasures.Texts.Clear();
        greatTreasures.Lists.Clear();
        greatTreasures.Texts.Clear();
        Helper.GUI.DestroyPanel<WorldTreasureRewardPanel>();
    }

    /// <summary>Shows the content of a treasure, unless the text key is empty.</summary>
    public void ShowAwardPanel(Dictionary<string, int> itemDic, string content)
    {
        if (content.Length > 0)
            Show(
                [.. itemDic.Select(static item => new AwardItemCellData(item.Key, item.Value))],
                API.Text.GetUIString(content)
            );
    }

    /// <summary>
    /// Takes either the items of a small treasure or its place, and shows them when both have arrived.
    /// </summary>
    /// <param name="list">The items. Empty if the place is given.</param>
    /// <param name="posX">The x coordinate of the treasure. If the items are given, this and all later parameters are 0
    /// or empty.</param>
    /// <param name="heroUid">Not in use.</param>
    /// <param name="heroConfig">The card of the hero who has learned something there, or empty.</param>
    public void ShowAwardPanel(
        List<AwardItemCellData> list,
        int posX,
        int posY,
        int resType,
        int resLv,
        string heroUid,
        string heroConfig
    )
    {
        if (list.Count > 0)
            smallTreasures.Lists.Enqueue(list);
        if (posX != 0)
        {
            var land = Tables.Get<ResourcesBlockSerializer>()?.GetRessourceInfo(resType, resLv);
            var text = API.Text.GetUIString(
                "UI_WorldTreasure_03", // "{2} at ({0},{1})"
                posX,
                posY,
                API.Text.GetUIString(land?.Remark ?? "")
            );
            // A place where heroes learn from a master has no contents to wait for.
            if (land?.dropID > 0)
                smallTreasures.Texts.Enqueue(text);
            else if (GetLessonText(resType, heroConfig) is { Length: > 0 } lesson)
                Show([], text, lesson);
        }
        ShowComplete(smallTreasures);
    }

    static string GetLessonText(int resType, string hero) =>
        Tables.Get<DynamicResHeroSerializer>()?.GetResourceInfoByType(resType) is { } lesson
        && Tables.Get<HeroSerializer>()?.GetHeroInfoByHeroId(hero) is { } heroInfo
            ? API.Text.GetUIString(
                "UI_WorldTreasure_10",
                API.Text.GetNameString(heroInfo.Name),
                API.Text.GetUIString(lesson.ResProp),
                lesson.AddValue
            )
            : "";

    /// <summary>
    /// Takes either the items of a great treasure or its description, and shows them when both have arrived.
    /// </summary>
    public void ShowAwardPanel(List<AwardItemCellData> list, BigTreasureRewardData? data)
    {
        if (list.Count > 0)
            greatTreasures.Lists.Enqueue(list);
        if (data is not null)
            greatTreasures.Texts.Enqueue(
                API.Text.GetUIString(
                    "UI_BigTreasure_01", // "{1}. Shared by {0}"
                    Wording.List(data.UserNames),
                    API.Text.GetUIString(
                        Tables.Get<DBigTreasureTypeSer>()?.GetInfoByTreasureType(data.Type)?.Name ?? ""
                    )
                )
            );
        ShowComplete(greatTreasures);
    }

    static void ShowComplete((Queue<List<AwardItemCellData>> Lists, Queue<string> Texts) waiting)
    {
        while (waiting is { Lists.Count: > 0, Texts.Count: > 0 })
            Show(waiting.Lists.Dequeue(), waiting.Texts.Dequeue());
    }

    static void Show(List<AwardItemCellData> items, string text, string lesson = "") =>
        CelebrationService.Show(
            () =>
            {
                var panel = Helper.GUI.ShowPanelLow<WorldTreasureRewardPanel>(
                    VarStores.Of(new WorldTreasureRewardPanel.Arguments(text, items, lesson))
                );
                panel?.AddEventListener(DispatchEventDefine.UIEVENT_CLOSE, static _ =>
                    Helper.GUI.DestroyPanel<WorldTreasureRewardPanel>()
                );
            },
            delaySeconds: CelebrationService.SecondsAfterBattle
        );
}
