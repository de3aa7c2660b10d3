using System.Xml.Linq;
using Common;

namespace ContentTool.Tables;

/// <summary>
/// Tables that are computed from the world's seed. The names of places consist of two parts: a province has a head and
/// the tail of its region, a city any head and tail. A few hundred texts are therefore enough to name every place.
/// </summary>
static class RealmTables
{
    const int CityHeads = 64;
    const int CityTails = 32;

    /// <summary>
    /// The step from the name of one city to that of the next, in the list of all pairs of head and tail. With this
    /// step, no pair comes again before all were used, so no name occurs twice in a province.
    /// </summary>
    const int NameStep = 1031;

    const string Source = "the world's seed";

    /// <summary>
    /// The first era in which armies need the right to pass through a province. Before that, provinces are open to
    /// everybody.
    /// </summary>
    const int FirstClosedEra = 6;

    // The first of the buffs 21 to 24. Each famous city gives its alliance one of them, which mainly increases one
    // resource.
    const int FirstFamousCityBuff = 21;
    const int FamousCityBuffs = 4;

    const int AnyArea = -1;

    /// <summary>Distance from the flag to the name below it, in tiles along both sides of the map.</summary>
    const int BelowFlag = 45;

    /// <summary>
    /// The first id of wonders. They can't use the id of their area, because it belongs to a city with a row of its
    /// own.
    /// </summary>
    const int FirstWonder = 1_000_000;

    const string Wilderness = "UICollect11";
    const string CountryView = "2";
    const string FamousCityView = "12";
    const string ProvinceView = "1";
    const string WorldView = "0";

    /// <summary>A region or a province, with its position on the map.</summary>
    readonly record struct Land(int Id, (int X, int Y) Place);

    /// <summary>Returns all tables that are computed from the world's seed.</summary>
    /// <param name="startProvinces">Provinces in which new players start. The map on which they choose a province jumps
    /// there.</param>
    public static IEnumerable<SourceTable> All(IReadOnlySet<int> startProvinces)
    {
        var realm = new Realm();
        var provinces = realm
            .FamousCities.Select(famousCity => new Land(famousCity.Key, realm.CentreOf(famousCity.Value)))
            .ToList();
        var regions = provinces
            .GroupBy(province => Realm.RegionOf(province.Id))
            .Select(region => new Land(
                region.Key,
                ((int)region.Average(p => p.Place.X), (int)region.Average(p => p.Place.Y))
            ))
            .ToList();
        return
        [
            Table("WorldArea", Areas(realm).Concat(Wonders(realm))),
            Table("AreasIDInfoClient", [Row(("AreasID", AnyArea), ("CityLevel", 0), ("UIString", Wilderness))]),
            .. Provinces(regions, provinces),
            .. Names(regions, [.. ProvinceCenters(realm)], startProvinces),
        ];
    }

    /// <summary>Returns the tables about the provinces and the regions that they belong to.</summary>
    static IEnumerable<SourceTable> Provinces(List<Land> regions, List<Land> provinces)
    {
        yield return Table(
            "RegionClass",
            regions
                .Select(region =>
                    Row(("Type", 0), ("Parent", 0), ("RegionID", region.Id), ("Name", PlaceNames.Region(region.Id)))
                )
                .Concat(
                    provinces.Select(province =>
                        Row(
                            ("Type", 1),
                            ("Parent", Realm.RegionOf(province.Id)),
                            ("RegionID", province.Id),
                            ("Name", PlaceNames.Province(province.Id))
                        )
                    )
                )
        );
        yield return Table(
            "RegionThrough",
            provinces.Select(
                (province, i) =>
                    Row(("ID", i + 1), ("RegionID", province.Id), ("NPCPassEra", FirstClosedEra), ("PlayrPassEra", 0))
            )
        );
        yield return Table(
            "CreateRole_Province",
            provinces.Select(province =>
                Row(("ProvinceID", province.Id), ("PosX", province.Place.X), ("PosY", province.Place.Y))
            )
        );
    }

    /// <summary>Returns the tables with the names that the maps show for regions and provinces.</summary>
    static IEnumerable<SourceTable> Names(
        List<Land> regions,
        List<Land> provinceCenters,
        IReadOnlySet<int> startProvinces
    )
    {
        yield return Table(
            "WorldTexts",
            regions
                .Select(region => Label(region.Id, region.Place, PlaceNames.Region(region.Id), WorldView, size: 40))
                .Concat(
                    provinceCenters.Select(static province =>
                        Label(province.Id, province.Place, PlaceNames.Province(province.Id), ProvinceView, size: 28)
                    )
                )
        );
        yield return Table(
            "WorldTextsBorn",
            regions.Select(region =>
            {
                var (x, y) = Start(region.Id);
                return Row(
                    ("ID", region.Id - 1),
                    ("X", x + BelowFlag),
                    ("Y", y + BelowFlag),
                    ("RegionStting", PlaceNames.Region(region.Id)),
                    ("TextSize", 32),
                    ("LocationX", x),
                    ("LocationY", y)
                );
            })
        );

        // Returns where the map jumps for a region: to the middle of a province, if possible one where players can
        // start. The region's name is shown there, because it would cross a border in the region's own middle.
        (int X, int Y) Start(int region)
        {
            var ownProvinces = provinceCenters.FindAll(province => Realm.RegionOf(province.Id) == region);
            if (ownProvinces.Exists(province => startProvinces.Contains(province.Id)))
                ownProvinces.RemoveAll(province => !startProvinces.Contains(province.Id));
            var x = ownProvinces.Average(static province => province.Place.X);
            var y = ownProvinces.Average(static province => province.Place.Y);
            return ownProvinces
                .MinBy(province => Math.Abs(province.Place.X - x) + Math.Abs(province.Place.Y - y))
                .Place;
        }
    }

    /// <summary>Returns the middle of each province, where its name is shown. Famous cities can be elsewhere.</summary>
    static IEnumerable<Land> ProvinceCenters(Realm realm) =>
        Enumerable
            .Range(1, AreaGrid.Count)
            .Where(realm.HasCity)
            .GroupBy(realm.ProvinceOf)
            .Where(province => realm.FamousCities.ContainsKey(province.Key))
            .Select(province => new Land(
                province.Key,
                (
                    (int)province.Average(area => realm.CentreOf(area).X),
                    (int)province.Average(area => realm.CentreOf(area).Y)
                )
            ));

    static IEnumerable<XElement> Areas(Realm realm)
    {
        var lastNames = new Dictionary<int, int>();
        for (var area = 1; area <= AreaGrid.Count; area++)
        {
            if (!realm.HasCity(area))
                continue;
            var province = realm.ProvinceOf(area);
            lastNames[province] = lastNames.GetValueOrDefault(province, province) + NameStep;
            var name = lastNames[province] % (CityHeads * CityTails);
            var (x, y) = realm.CentreOf(area);
            var kind = realm.KindOf(area);
            var isFamousCity = kind == AreaKind.FamousCity;
            yield return Row(
                ("ID", area),
                ("X", x),
                ("Y", y),
                ("CityType", kind),
                ("CityLevel", isFamousCity ? AreaKind.LargestCity + 1 : kind),
                ("TextShowLayer", isFamousCity ? FamousCityView : CountryView),
                ("TextSize", isFamousCity ? 24 : 18),
                ("level1ID", $"S{Realm.RegionOf(province)}-{province}"),
                ("CityName", CityName(name)),
                ("TrueName", CityName(name)),
                ("OccupyBuffID", isFamousCity ? $"{FirstFamousCityBuff + area % FamousCityBuffs}" : "")
            );
        }
    }

    static IEnumerable<XElement> Wonders(Realm realm) =>
        realm.Great.AllWonders.Select(
            static (wonder, i) =>
                Row(
                    ("ID", FirstWonder + i),
                    ("X", wonder.X),
                    ("Y", wonder.Y),
                    ("CityType", wonder.Kind),
                    ("CityLevel", 1),
                    ("TextShowLayer", FamousCityView),
                    ("TextSize", 20),
                    ("CityName", PlaceNames.Wonder(wonder.Kind)),
                    ("TrueName", PlaceNames.Wonder(wonder.Kind))
                )
        );

    static string CityName(int name) => $"CityHead{1 + name / CityTails}#CityTail{1 + name % CityTails}";

    static XElement Label(int id, (int X, int Y) place, string text, string layer, int size) =>
        Row(
            ("ID", id),
            ("ShowType", 0),
            ("X", place.X),
            ("Y", place.Y),
            ("RegionStting", text),
            ("TextShowLayer", layer),
            ("TextSize", size)
        );

    static SourceTable Table(string name, IEnumerable<XElement> rows) => new(name, Source, [.. rows]);

    static XElement Row(params (string Column, object Value)[] cells) =>
        new("Property", cells.Select(cell => new XAttribute(cell.Column, cell.Value)));
}
