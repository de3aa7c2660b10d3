/*
 * Runs the tile window and carries out what its buttons order. A march order opens the army choice
 * and closes this window, while giving up or keeping a field goes to the server. The server's
 * message with the same code then makes the panel rebuild its buttons. Update and UpdateTileDetail
 * do nothing while no panel is shown.
 */
using TileInfo = Ordovan.GameLogic.Scene.World.TileInfo;

namespace Ordovan.GameLogic.Service;

/// <summary>What the player can do with a tile. Opened with the tile's record and the tile; the next tap only moves it.</summary>
public sealed class RedeployPanelService : WindowService<RedeployPanel>
{
    /// <summary>
    /// Sent as the first value of the request and looked for at index 2 of the server's message.
    /// </summary>
    const int DropField = 8, KeepField = 9;

    protected override RedeployPanel? ShowPanel(VarStore? varStore) => Helper.GUI.ShowPanelLowest<RedeployPanel>(varStore);

    protected override void OnStart(VarStore? varStore)
    {
        // Null if the store does not begin with a TileInfo; then TilePanel_Closed is not sent at
        // the end.
        var tile = varStore?.GetObject(0) as TileInfo;
        AtEnd(() =>
        {
            WorldMapManager.Instance?.ResetSelectedTileMapAdscrip();
            if (tile is not null) API.Event?.Send(EventDefine.TilePanel_Closed, VarStores.Of(tile.ServerX, tile.ServerY));
        });
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_MAP, args =>
        {
            if (args.GetInt(2) is DropField or KeepField) Shown?.ShowButtons();
        });
    }

    protected override void OnPanel(RedeployPanel panel)
    {
        panel.On(RedeployPanel.CLICK_CHUZHEN, ShowChooseArmy);
        panel.On(RedeployPanel.CLICK_ABANDON_TILE, static at => Ask(DropField, at));
        panel.On(RedeployPanel.CLICK_CANCLE_ABANDON_TILE, static at => Ask(KeepField, at));
    }

    public void Update(VarStore varStore) => Shown?.Update(varStore);
    public void UpdateTileDetail(TileDetailInfo detail) => Shown?.UpdateTileDetail(detail);

    void ShowChooseArmy(VarStore order)
    {
        API.UIService.Open<ChooseArmyPanelService>(VarStores.Of(new ChooseArmyLogicWorldMap(order.Clone())));
        API.UIService.Close(this);
    }

    static void Ask(int what, VarStore at) => Helper.Net.SendCustom(ClientMsgDefine.CLIENT_CUSTOMMSG_MAP, VarStores.Of(what, at.GetInt(0), at.GetInt(1)));
}
