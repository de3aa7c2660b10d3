namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>An effect that an alliance can start on a war fort or a beacon.</summary>
public abstract class WarEffect(XMLNode row) : DInfoBase
{
    public int EffectID { get; } = Int(row, "@EffectID");
    public string Name { get; } = Text(row, "@Name");
    public string Desc { get; } = Text(row, "@Desc");

    /// <summary>The level that the building needs for the effect.</summary>
    public int LimitLevel { get; } = Int(row, "@LimitLevel");

    /// <summary>The duration of the effect in seconds.</summary>
    public string EffectTime { get; } = Text(row, "@EffectTime");

    /// <summary>The seconds from the start of the effect until the building can start the next one.</summary>
    public string CDTime { get; } = Text(row, "@CDTime");

    /// <summary>The price of the effect in alliance orders.</summary>
    public int Consume { get; } = Int(row, "@Consume");

    /// <summary>The strength of the effect in percent.</summary>
    public int Params { get; } = Int(row, "@Params");

    /// <summary>
    /// Returns the effects that an alliance can start on a kind of building. Only war forts and beacons have any.
    /// </summary>
    public static IReadOnlyList<WarEffect> Of(CityType building) =>
        building switch
        {
            CityType.CONF_CITY_TYPE_WAR_FORT => Tables.Get<WarFortEffectSer>()?.GetData() ?? [],
            CityType.CONF_CITY_TYPE_WAR_WARNNING => Tables.Get<WarWarnEffectSer>()?.GetData() ?? [],
            _ => [],
        };
}
