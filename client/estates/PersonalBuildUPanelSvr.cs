namespace Ordovan.GameLogic.Service;

/// <summary>The window that builds on the player's land, or upgrades the building there.</summary>
public sealed partial class PersonalBuildUPanelSvr : WindowService<PersonalBuildUPanel>
{
    /// <summary>The building that the window is about, and its tile.</summary>
    /// <param name="Kind">The kind of estate, as in the table "PersonalBuild".</param>
    /// <param name="IsNew">Whether the player is about to build it.</param>
    public sealed record Arguments(IntVector2 Place, CityType Kind, bool IsNew = false);

    IntVector2 place;

    protected override void OnStart(VarStore? varStore)
    {
        if (varStore?.Get<Arguments>() is not { } arguments)
            return;
        place = arguments.Place;
        // Close the window when the building is lost, for example because an enemy takes the land.
        if (!arguments.IsNew)
        {
            var coord = (int)PackedTile.Pack(place.x, place.y);
            Keep(new PersonalBuildRecord(), (mode, _, building, _) =>
            {
                if (mode == RecordMode.REMOVE && building?.Coord == coord)
                    RequestClose();
            });
        }
        // Refresh when the building itself or one of its conditions changes.
        Follow(RolePropertyManager.MAINCITYLEVEL, () => Shown?.Refresh());
        Follow(RolePropertyManager.LEVEL, () => Shown?.Refresh());
        Follow(RolePropertyManager.PLAYER_NOBILITY, () => Shown?.Refresh());
        Keep(new PersonalBuildRecord(), () => Shown?.Refresh());
    }

    protected override void OnPanel(PersonalBuildUPanel panel)
    {
        panel.On<BuildEstate>(PersonalBuildUPanel.CLICK_BUILDINGPEROSNAL, building =>
        {
            Helper.Net.Send(EstateOrders.CS_PSBUILDING_BUILD, building);
            CloseWindows();
        });
        panel.On<EstateOrders>(PersonalBuildUPanel.CLICK_UPGRADE, order =>
        {
            Helper.Net.Send(order, place.ToMapPoint());
            CloseWindows();
        });
    }

    /// <summary>Closes the building windows, so that the player sees the result on the map.</summary>
    void CloseWindows()
    {
        API.UIService.Close(this);
        API.UIService.Close<PersonalBuildPanelSvr>();
    }
}
