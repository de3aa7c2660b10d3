namespace Ordovan.GameLogic.Tools;

/// <summary>The layer with the colours of the nations on all areas of the provinces that they hold.</summary>
public sealed class ProvinceState : BaseState
{
    bool show;

    public override void UpdateState() =>
        Helper.Asset.LoadAssetAsync<Texture>(StrategicMapSource.ProvinceTable, (asset, _, _) =>
            SetTexture2d(asset as Texture)
        );

    public override void Destroy() => Helper.Asset.UnLoadAsset(texture);

    public void Show() => SetShown(true);

    public void Hide() => SetShown(false);

    /// <summary>
    /// Removes the old colours before the nations or their provinces change, and then shows the new ones.
    /// </summary>
    public void Recolour(Action change)
    {
        var wasShown = show;
        SetShown(false);
        change();
        SetShown(wasShown);
    }

    void SetShown(bool isShown)
    {
        if (show == isShown || texture is null || MapTools.WorldRegions is not { } regions)
            return;
        if (API.DataService.Running<AllianceService>()?.AllianceCityColors is not { } alliances)
            return;
        var colors = MapTools.UnitMap.CreateMap();
        foreach (var province in regions.regions.SelectMany(static region => region.subRegions))
            if (alliances.TryGetValue((ushort)province.id, out var color))
                foreach (var area in province.points)
                    if (area != 0)
                        colors.AddUnit(area, isShown ? color : ColorWithoutAlliance((TypeOfRegion)province.type));
        SetColors(colors);
        show = isShown;
    }

    static Color ColorWithoutAlliance(TypeOfRegion type) =>
        type switch
        {
            TypeOfRegion.Unknown => MapTools.UNKNOWCOLOR,
            TypeOfRegion.Lake => MapTools.LAKECOLOR,
            _ => default,
        };
}
