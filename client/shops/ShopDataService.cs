namespace Ordovan.GameLogic.Service;

/// <summary>
/// The service that opens a window when the player enters the game: the help about the end of peace, or an offer. It
/// also has the goods of the exploit shop and the arena shop.
/// </summary>
public sealed class ShopDataService : BaseService
{
    /// <summary>The saved setting that is 1 when the player has seen the help about the end of peace.</summary>
    const string HelpShown = "showHelper";

    readonly ArenaShopRecord ShopIntegralRec = new();
    readonly ExploitShopRecord ShopFeatsRec = new();

    /// <summary>Whether the player has entered the game, but the server hasn't sent the era yet.</summary>
    bool isLoginWindowPending;

    /// <summary>Returns the offers of the exploit shop.</summary>
    public List<ExploitShopData>? GetFeatsShop() => ShopFeatsRec.Data;

    /// <summary>Returns the offers of the arena shop.</summary>
    public List<ArenaShopData>? GetIntegralShop() => ShopIntegralRec.Data;

    protected override void OnStart(VarStore? varStore)
    {
        Keep(ShopIntegralRec, OnIntergralChange);
        Keep(ShopFeatsRec, OnFeatsChange);
        Listen(EventDefine.EnterGameSuccess, EnterGame);
        Listen(EventDefine.OnWorldTrendChange, _ => ShowLoginWindow());
    }

    static void OnFeatsChange(RecordMode mode, Record<ExploitShopData> record, ExploitShopData? item, int row) =>
        API.Event.Send(EventDefine.OnFeatsChange, VarStores.Of(mode, item));

    static void OnIntergralChange(RecordMode mode, Record<ArenaShopData> record, ArenaShopData? item, int row) =>
        API.Event.Send(EventDefine.OnIntergralChange, VarStores.Of(mode, item));

    void EnterGame(ObjectEvent e)
    {
        isLoginWindowPending = true;
        ShowLoginWindow();
    }

    /// <summary>
    /// Opens the help about the end of peace on the last day before it, once on each device. Otherwise it can open an
    /// offer.
    /// </summary>
    void ShowLoginWindow()
    {
        if (
            !isLoginWindowPending
            || API.DataService.Running<WorldTrendDataService>() is not { MaxBuildLevelLimit: > 0 } era
        )
            return;
        isLoginWindowPending = false;
        if (Prefs.Get(HelpShown, 0) != 1 && era.PeaceCountdown > 0)
        {
            Prefs.Set(HelpShown, 1);
            API.UIService.Open<HelpPanelService>();
        }
        else
            LoginOffer.Open();
    }
}
