/*
 * Keeps the records of two shops and passes each change on as an event with the change's mode and
 * row; Feats stands for the exploit shop, Integral and Intergral for the arena shop.
 */
namespace Ordovan.GameLogic.Service;

/// <summary>The goods of the exploit shop and the arena shop.</summary>
public sealed partial class ShopDataService : BaseService
{
    readonly ArenaShopRecord ShopIntegralRec = new();
    readonly ExploitShopRecord ShopFeatsRec = new();

    public List<ExploitShopData> ExploitGoods => ShopFeatsRec.Data;
    public List<ArenaShopData> ArenaGoods => ShopIntegralRec.Data;

    protected override void OnStart(VarStore? varStore)
    {
        Keep(ShopIntegralRec, OnIntergralChange);
        Keep(ShopFeatsRec, OnFeatsChange);
    }

    /// <summary>
    /// The item can be null and is sent on as it is, so listeners must expect an event without a
    /// row; the row number is dropped.
    /// </summary>
    static void OnFeatsChange(RecordMode mode, Record<ExploitShopData> record, ExploitShopData? item, int row) =>
        API.Event.Send(EventDefine.OnFeatsChange, VarStores.Of(mode, item));

    static void OnIntergralChange(RecordMode mode, Record<ArenaShopData> record, ArenaShopData? item, int row) =>
        API.Event.Send(EventDefine.OnIntergralChange, VarStores.Of(mode, item));
}
