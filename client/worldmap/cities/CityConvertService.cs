namespace Ordovan.GameLogic.Service;

/// <summary>
/// The service that changes the kind or the place of a player's city after the player has confirmed it.
/// </summary>
public sealed class CityConvertService : BaseService
{
    // Kinds of cities.
    public const int SubCity = 0;
    public const int ExtraCity = 1;

    // ---------- choice of the main city

    public void SetMainCity(int CityType, string CityUID)
    {
        if (CityType == ExtraCity)
            ExtraCityToMainCity(CityUID);
        else if (CityType == SubCity)
            SubCityToMainCity(CityUID);
    }

    public void SubCityToMainCity(string CityUID) => AskForMainCity("CityBranchToMain", "CityLost_SubCity", CityUID);

    public void ExtraCityToMainCity(string CityUID) => AskForMainCity("CitySubToMain", "CityLost_ExtraCity", CityUID);

    /// <summary>
    /// Asks the player whether a city should become the main city. During the cooldown, it only says how long to wait.
    /// </summary>
    /// <param name="name">The beginning of the text keys for this kind of city.</param>
    /// <param name="lost">The text key of the question for a player who has lost their main city.</param>
    void AskForMainCity(string name, string lost, string cityUID)
    {
        if (API.Role.IsMainCityExist && API.Role.MoveCoolTime - GameTime.GetServerTimestamp is > 0 and var wait)
        {
            Confirm(name + "Title", API.Text.GetUIString(name + "Desc", Wording.PreciseDuration(wait)), null);
            return;
        }
        var text = API.Text.GetUIString(API.Role.IsMainCityExist ? name + "DescNoTime" : lost);
        if (API.Role.IsMainCityExist && CastleLevelOf(cityUID) < API.Role.MainCityLevel)
            text += "\n" + API.Text.GetUIString("CityToMain_LowerCastle");
        Confirm(name + "Title", text, () =>
        {
            SendConverSubCityMsg(cityUID);
            API.UIService.Close<CityPanleService>();
        });
    }

    /// <summary>Returns the castle level of a city. An outpost gets a new castle, which starts at level 1.</summary>
    static int CastleLevelOf(string cityUID) =>
        API.DataService.Running<CityInfoService>()?.GetCityByUID(cityUID)?.Level ?? 1;

    public void SendConverSubCityMsg(string CityUID)
    {
        if (string.IsNullOrEmpty(CityUID))
            LogHelper.LogError("CityUID is Null ");
        else if (bMarchArmyInfo())
            API.CommonUI.ShowMsgBox(API.Text.GetUIString("CitySubToMainByArmy"), MessageBoxType.OK_CANCEL, _ =>
                MakeMain()
            );
        else
            MakeMain();

        void MakeMain() => Helper.Net.Send(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_MIGRATION, CityUID);
    }

    /// <summary>
    /// Returns whether armies are still marching although the main city is lost. A new main city would take away their
    /// home.
    /// </summary>
    public bool bMarchArmyInfo() =>
        !API.Role.IsMainCityExist && API.DataService.Running<MarchingRecordService>() is { MineArmy.Count: > 0 };

    // ---------- change of a city's kind

    public void SubCityToFuShuCity(CITYCORFLAG flag, string CityUID)
    {
        var name = flag == CITYCORFLAG.FUSHUTOSUB ? "CitySubToBranch" : "CityBranchToSub";
        Confirm(name + "Title", API.Text.GetUIString(name + "Desc"), () =>
            Helper.Net.Send(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_PORST1, (int)flag, CityUID)
        );
    }

    // ---------- moving a city

    /// <summary>Moves the main city to a tile after the player has confirmed the move and its price.</summary>
    /// <param name="bNew">Selects another text for the question, and has no other effect.</param>
    public void ImmediatelyMoveCity(int posx, int posy, bool bNew)
    {
        var cost = MoveCost;
        string question;
        if (cost < 1)
            question = "ImmediatelyMoveCityFree";
        else
            question = bNew ? "ImmediatelyMoveCityNewDesc" : "ImmediatelyMoveCityDesc";
        var text = API.Text.GetUIString(question, API.Role.MigrateCount, cost);
        Confirm("ImmediatelyMoveCityTile", Rest is { } rest ? $"{text}\n{rest}" : text, () =>
        {
            if (!MoveCityCondition())
                return;
            if (cost < 1)
                Move();
            else
                Spending.Ask(
                    API.Text.GetUIString("ImmediatelyMoveCity005", cost),
                    static () => API.Role.MigrateCount,
                    Move
                );
        });

        void Move() => Helper.Net.Send(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_MIGRATION_PAY, posx, posy);
    }

    /// <summary>
    /// The text that says how long the city must wait after its last move, or null when it can move now.
    /// </summary>
    static string? Rest =>
        API.Role.NextMigrateTime - GameTime.GetServerTimestamp is > 0 and var wait
            ? API.Text.GetUIString("ImmediatelyMoveCity004", Wording.PreciseDuration(wait))
            : null;

    /// <summary>Returns whether the city can move. If not, tells the player why.</summary>
    public bool MoveCityCondition()
    {
        if (Rest is { } rest)
        {
            API.CommonUI.ShowSystemText(rest);
            return false;
        }
        var (free, price) = MovePrice();
        if (
            API.Role.MigrateCount < free
            || API.DataService.Running<CapitalService>() is not { } capital
            || capital.Silver >= price
        )
            return true;
        API.CommonUI.ShowSystemText(API.Text.GetUIString("UIRecruit016"));
        if (Helper.shopHelper.HasStore)
            API.UIService.Open<ShopPanelService>();
        return false;
    }

    /// <summary>The price of the next move in silver; 0 when it is free.</summary>
    public static int MoveCost => MovePrice() is var (free, price) && API.Role.MigrateCount < free ? 0 : price;

    /// <summary>Returns the number of free moves and the price of each later one.</summary>
    static (int Free, int Price) MovePrice()
    {
        var parts = API
            .Text.GetGameConfigString("ImmediatelyMoveCity")
            .Split(',', StringSplitOptions.RemoveEmptyEntries);
        return parts is [var free, var price] ? (Tolerant.Int(free), Tolerant.Int(price)) : (0, 0);
    }

    public void SetActivityMoveCity(int x, int y)
    {
        // The stay ends when the ruins close, even for players who arrive late.
        RuinsBattleDataService.GetRuinsStatus(out var open);
        var home = GameTime.GetServerTimestamp + Math.Min(open, RuinsHours.StaySeconds);
        Confirm(
            "ActivityMoveCityTitle",
            API.Text.GetUIString("ActivityMoveCityDesc", Wording.HourAndMinute(home)),
            () =>
            {
                Helper.Net.Send(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_MIGRATION_RUINS, x, y);
                API.UIService.Close<CityPanleService>();
            }
        );
    }

    public void SelectRegion(int Index) => Helper.Net.Send(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_SETTINGS1, Index);

    // ---------- dialogs and requests

    /// <summary>Shows the benefits of holding a city.</summary>
    public void OnShowOccupation(string cityName, string effect, string regionName) =>
        Confirm("OccupationEffectTile", API.Text.GetUIString("OccupationEffect", cityName, effect, regionName), null);

    /// <summary>Shows a question or, without an action, a message.</summary>
    /// <param name="sure">Called when the player agrees. Null for a message without a choice.</param>
    static void Confirm(string title, string text, Action? sure)
    {
        var dialog = new MessageRequest(
            text,
            sure is null ? MessageBoxType.OK : MessageBoxType.OK_CANCEL,
            sure is null ? null : _ => sure(),
            Title: title
        );
        API.UIService.Open<CommonTpsPanelService>(dialog);
    }
}
