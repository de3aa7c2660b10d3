namespace Ordovan.GameLogic.Service;

/// <summary>
/// The service that changes the kind or the place of a player's city after the player has confirmed it.
/// </summary>
public sealed partial class CityConvertService : BaseService
{
    // ---------- choice of the main city

    /// <summary>
    /// Asks the player whether a branch city or an outpost should become the main city. During the cooldown, only says
    /// how long to wait. Players who have lost their main city needn't wait.
    /// </summary>
    public void MakeMainCity(string cityUID)
    {
        var city = API.DataService.Running<CityInfoService>()?.Find(cityUID);
        var isOutpost = city is { Sort: eCitySort.FuShuCity };
        // The texts call outposts "Sub".
        var keys = isOutpost ? "CitySubToMain" : "CityBranchToMain";
        var waitSeconds = API.Role.MoveCoolTime - GameTime.GetServerTimestamp;
        if (API.Role.IsMainCityExist && waitSeconds > 0)
        {
            var cooldownText = API.Text.GetUIString(keys + "Desc", Wording.PreciseDuration(waitSeconds));
            Confirm(keys + "Title", cooldownText, onConfirmed: null);
            return;
        }
        Confirm(keys + "Title", GetQuestion(), () =>
        {
            SendMakeMain(cityUID);
            API.UIService.Close<CityPanleService>();
        });

        string GetQuestion()
        {
            if (!API.Role.IsMainCityExist)
                return API.Text.GetUIString(isOutpost ? "CityLost_ExtraCity" : "CityLost_SubCity");
            var question = API.Text.GetUIString(keys + "DescNoTime");
            // An outpost gets a new castle, which starts at level 1.
            var castleLevel = isOutpost ? 1 : city?.Level ?? 1;
            return castleLevel < API.Role.MainCityLevel
                ? question + "\n" + API.Text.GetUIString("CityToMain_LowerCastle")
                : question;
        }
    }

    /// <summary>
    /// Makes a city the main city. If the old one is lost and armies are still marching, the player is asked first.
    /// </summary>
    static void SendMakeMain(string cityUID)
    {
        if (string.IsNullOrEmpty(cityUID))
            LogHelper.LogError("CityUID is Null ");
        else if (HasMarchesWithoutHome)
            API.CommonUI.ShowMsgBox(
                API.Text.GetUIString("CitySubToMainByArmy"),
                MessageBoxType.OK_CANCEL,
                _ => MakeMain(),
                titleContent: "CitySubToMainTitle"
            );
        else
            MakeMain();

        void MakeMain() => Helper.Net.Send(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_MIGRATION, cityUID);
    }

    /// <summary>
    /// Whether the player's armies are still marching although their main city is lost. They will return to the new
    /// main city.
    /// </summary>
    static bool HasMarchesWithoutHome =>
        !API.Role.IsMainCityExist && API.DataService.Running<MarchingRecordService>() is { MineArmy.Count: > 0 };

    // ---------- change of a city's kind

    /// <summary>Turns an outpost into a branch city if the player agrees.</summary>
    public void TurnIntoBranch(string cityUID) => ChangeKind(CITYCORFLAG.FUSHUTOSUB, cityUID);

    /// <summary>Turns a branch city into an outpost if the player agrees.</summary>
    public void TurnIntoOutpost(string cityUID) => ChangeKind(CITYCORFLAG.SUBTOFUSHU, cityUID);

    void ChangeKind(CITYCORFLAG change, string cityUID)
    {
        // In the keys of the texts, outposts are called "Sub".
        var name = change == CITYCORFLAG.FUSHUTOSUB ? "CitySubToBranch" : "CityBranchToSub";
        Confirm(name + "Title", API.Text.GetUIString(name + "Desc"), () =>
            Helper.Net.Send(
                C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_PORST1,
                new ChangeCityKind { Change = change, City = cityUID }
            )
        );
    }

    // ---------- moving a city

    /// <summary>Moves the main city to a tile after the player has confirmed the move and its price.</summary>
    /// <param name="isNewLand">Whether the question calls the land new. The one about a free move never does.</param>
    public void AskToMove(int x, int y, bool isNewLand)
    {
        var cost = MoveCost;
        var isFree = cost < 1;
        string question;
        if (isFree)
            question = "ImmediatelyMoveCityFree";
        else
            question = isNewLand ? "ImmediatelyMoveCityNewDesc" : "ImmediatelyMoveCityDesc";
        var text = API.Text.GetUIString(question, API.Role.MigrateCount, cost);
        if (CooldownText is { } cooldownText)
            text += "\n" + cooldownText;
        Confirm("ImmediatelyMoveCityTile", text, MoveOrAskForPayment);

        void MoveOrAskForPayment()
        {
            if (!CheckCanMove())
                return;
            if (isFree)
                Move();
            else
                SingleRequest.Ask(
                    "ImmediatelyMoveCityTile",
                    API.Text.GetUIString("ImmediatelyMoveCity005", cost), // "This move costs {0} silver. Continue?"
                    static () => API.Role.MigrateCount,
                    Move
                );
        }

        void Move() =>
            Helper.Net.Send(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_MIGRATION_PAY, new MapPoint { X = x, Y = y });
    }

    /// <summary>
    /// The text that says how long the city must wait after its last move, or null when it can move now.
    /// </summary>
    static string? CooldownText
    {
        get
        {
            var waitSeconds = API.Role.NextMigrateTime - GameTime.GetServerTimestamp;
            return waitSeconds > 0
                ? API.Text.GetUIString(CityMoves.TooEarly, Wording.PreciseDuration(waitSeconds))
                : null;
        }
    }

    /// <summary>Returns whether the city can move. If not, tells the player why.</summary>
    public bool CheckCanMove()
    {
        if (CooldownText is { } cooldownText)
        {
            API.CommonUI.ShowSystemText(cooldownText);
            return false;
        }
        // While the player's silver isn't known, leave the check to the server.
        if (API.DataService.Running<CapitalService>() is not { } capital || capital.Silver >= MoveCost)
            return true;
        API.CommonUI.ShowSystemText(API.Text.GetUIString("UIRecruit016")); // "Not enough silver."
        if (Helper.shopHelper.HasStore)
            API.UIService.Open<ShopPanelService>();
        return false;
    }

    /// <summary>The price of the next move in silver; 0 when it is free.</summary>
    public static int MoveCost =>
        CityMoves.PriceOfNext(API.Text.GetGameConfigString(CityMoves.PriceSetting), API.Role.MigrateCount);

    /// <summary>Moves the main city to the ruins for a limited time, after the player has confirmed it.</summary>
    public void AskToMoveToRuins(int x, int y)
    {
        Confirm(
            "ActivityMoveCityTitle",
            API.Text.GetUIString("ActivityMoveCityDesc", Wording.HourAndMinute(Ruins.EndOfStay)),
            () =>
            {
                Helper.Net.Send(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_MIGRATION_RUINS, new MapPoint { X = x, Y = y });
                API.UIService.Close<CityPanleService>();
            }
        );
    }

    /// <summary>Moves the main city to another region.</summary>
    /// <param name="region"><see cref="CityMoves.BusiestRegion"/> or <see cref="CityMoves.QuietestRegion"/>.</param>
    public void MoveToOtherRegion(int region) => Helper.Net.Send(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_SETTINGS1, region);

    /// <summary>
    /// The text key of the question before the main city wanders. Players who have lost their main city get a different
    /// question.
    /// </summary>
    public static string WanderQuestion => API.Role.IsMainCityExist ? "UI_VargantTips01" : "CityLost_Wander";

    /// <summary>Moves the main city to another free place in its province. The map then shows the city.</summary>
    public static void Wander()
    {
        FollowMainCity();
        Helper.Net.Send(C2S_CONVERTCITY_MSG.CS_SUB_MSG_WANDER_MAIN);
    }

    /// <summary>Makes the map move to the main city when its place changes.</summary>
    public static void FollowMainCity()
    {
        if (API.DataService.Running<CityInfoService>() is { } cities)
            cities.EnableMoveToMainCityWhenChange = true;
    }

    /// <summary>Shows a question or, without an action, a message.</summary>
    /// <param name="onConfirmed">Called when the player agrees. Null for a message without a choice.</param>
    static void Confirm(string title, string text, Action? onConfirmed)
    {
        var dialog = new MessageRequest(
            text,
            onConfirmed is null ? MessageBoxType.OK : MessageBoxType.OK_CANCEL,
            onConfirmed is null ? null : _ => onConfirmed(),
            Title: title
        );
        API.UIService.Open<CommonTpsPanelService>(dialog);
    }
}
