namespace Ordovan.GameLogic.Tools;

/// <summary>
/// The small pictures of mountains, woods and other land on the map, called signs here. They are upright although the
/// map is turned, and aren't scaled with it. Those of unexplored land are as brown as the paper.
/// </summary>
public sealed class LandSigns
{
    /// <summary>The distance between two signs of a row, in screen units.</summary>
    const float ColumnDistance = 34;

    /// <summary>The distance between two rows, in screen units.</summary>
    const float RowDistance = 19;

    /// <summary>
    /// How far beyond the window signs are drawn, so that they are there when the player drags the map.
    /// </summary>
    const float Margin = 120;

    /// <summary>How far the map moves before the signs are drawn again.</summary>
    const float RedrawDistance = 40;

    const string Sheet = "WorldMap";
    const int PicturesPerKind = 3;

    readonly Layer paper;
    readonly Layer colours;
    IntVector2 origin;
    IntVector2 middle;
    float scale = 1;
    float size = 1;
    Func<int, bool> isKnown = static _ => false;

    /// <param name="parent">The object that gets the signs, a child of the turned map.</param>
    public LandSigns(SceneObject parent)
    {
        parent.Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.PI / 4);
        paper = Add("Paper", known: false);
        paper.Material = new(Shader.Named("Map/Ink")!);
        colours = Add("Colours", known: true);

        Layer Add(string name, bool known)
        {
            var layer = new SceneObject(name, parent.Transform).Add<Layer>();
            layer.Signs = this;
            layer.Known = known;
            layer.TouchTarget = false;
            return layer;
        }
    }

    /// <summary>Draws the signs for a new position or zoom of the map.</summary>
    /// <param name="origin">The tile at the map's own origin.</param>
    /// <param name="middle">The tile in the middle of the window.</param>
    /// <param name="scale">The size of a tile in screen units.</param>
    /// <param name="isKnown">Returns whether an area is explored. Only then its signs have colours.</param>
    /// <param name="size">The size of the signs, where 1 is the usual one.</param>
    public void Show(IntVector2 origin, IntVector2 middle, float scale, Func<int, bool> isKnown, float size = 1)
    {
        this.origin = origin;
        this.middle = middle;
        this.scale = scale;
        this.isKnown = isKnown;
        this.size = size;
        paper.MarkMesh();
        colours.MarkMesh();
    }

    /// <summary>Draws the signs again when the player has dragged the map far enough.</summary>
    public void Follow(IntVector2 middle)
    {
        if (IntVector2.Distance(this.middle, middle) * scale > RedrawDistance)
            Show(origin, middle, scale, isKnown, size);
    }

    static Sprite? GetSprite(string kind, int number) =>
        AtlasManager.Instance.GetAtlas(Sheet)?.GetSprite($"Land_{kind}_{number % PicturesPerKind + 1}");

    /// <summary>Returns the sign for a kind of land, and the percentage of places where it is drawn.</summary>
    static (string Kind, int Often) GetSign(Ground ground) =>
        ground switch
        {
            Ground.Mountain => ("Peak", 92),
            Ground.SnowMountain => ("Ice", 92),
            Ground.Hill => ("Hill", 45),
            Ground.Jungle => ("Wood", 72),
            Ground.Snow => ("Fir", 16),
            Ground.Desert => ("Dune", 12),
            Ground.Grass => ("Tree", 7),
            _ => ("", 0),
        };

    // On the turned map, x - y grows to the right and x + y downward.
    void AddSigns(MeshBuilder mesh, bool known)
    {
        var unit = MapTools.Diagonal / scale;
        var window = MapTools.EnlargeForScreen(API.MapTools.ProvinceChoiceWindow);
        var columnWidth = ColumnDistance * size * unit;
        var rowHeight = RowDistance * size * unit;
        var halfWidth = (window.x / 2 + Margin) * unit;
        var halfHeight = (window.y / 2 + Margin) * unit;
        var right = middle.x - middle.y;
        var down = middle.x + middle.y;
        // Draw from top to bottom, so that the lower signs are in front.
        for (var row = (int)((down - halfHeight) / rowHeight); row <= (down + halfHeight) / rowHeight; row++)
        for (
            var column = (int)((right - halfWidth) / columnWidth) - 1;
            column <= (right + halfWidth) / columnWidth;
            column++
        )
        {
            // Every second row begins half a column farther right, and each sign is shifted a little at random.
            const int salt = 70;
            var random = (int)(RealmSource.Realm.Noise.Hash(column, row, salt) >> 8);
            var across = (column + (row & 1) * 0.5f + (random & 63) / 160f) * columnWidth;
            var below = (row + (random >> 6 & 63) / 130f) * rowHeight;
            if (FindSign(across, below, random, known) is { } sprite)
                AddSign(mesh, sprite, new Vector2(across - (origin.x - origin.y), origin.x + origin.y - below) / unit);
        }
    }

    /// <summary>Returns the sign for a place of the turned map, or null if none is drawn there.</summary>
    Sprite? FindSign(float across, float below, int random, bool known)
    {
        var x = (int)((across + below) / 2);
        var y = (int)((below - across) / 2);
        if (!AreaGrid.IsOnMap(x, y))
            return null;
        var realm = RealmSource.Realm;
        var area = realm.Grid.AreaAt(x, y);
        var (kind, percent) = GetSign(realm.GroundOf(area));
        var isDrawn =
            (random >> 12) % 100 < percent
            && isKnown(area) == known
            && !CoversBorder(realm, area, x, y, MapTools.Diagonal / scale * size / 2);
        return isDrawn ? GetSprite(kind, random >> 4) : null;
    }

    /// <param name="position">The position on the screen, relative to the map's origin.</param>
    void AddSign(MeshBuilder mesh, Sprite sprite, Vector2 position)
    {
        const float pixel = 0.5f; // the size of a picture's pixel, in screen units
        const float foot = 0.3f; // the part of a picture that lies below its place
        var width = sprite.Area.Width * pixel * size;
        var height = sprite.Area.Height * pixel * size;
        mesh.AddQuad(
            new(position.X - width / 2, position.Y - height * foot, width, height),
            sprite.Uv,
            new(255, 255, 255)
        );
    }

    /// <summary>Returns whether a sign would cover the line between two provinces.</summary>
    /// <param name="step">The number of tiles along each side in one screen unit.</param>
    static bool CoversBorder(Realm realm, int area, int x, int y, float step)
    {
        const int aside = 15;
        const int above = 24;
        const int below = 6;
        var province = realm.ProvinceOf(area);
        return IsOtherProvince(aside, -aside)
            || IsOtherProvince(-aside, aside)
            || IsOtherProvince(-above, -above)
            || IsOtherProvince(below, below);

        bool IsOtherProvince(int right, int down) =>
            realm.ProvinceOf(realm.Grid.AreaAt(ClampToMap(x + right * step), ClampToMap(y + down * step))) != province;
        static int ClampToMap(float tile) => Math.Clamp((int)tile, 0, AreaGrid.MapSize - 1);
    }

    /// <summary>Draws the signs, either those of explored land or the others.</summary>
    sealed class Layer : Graphic
    {
        public LandSigns? Signs { get; set; }
        public bool Known { get; set; }

        public override Texture? MainTexture =>
            AtlasManager.Instance.GetAtlas(Sheet)?.GetSprite("Land_Peak_1")?.Texture ?? Texture.White;
        protected override Material DefaultMaterial => UIGraphicExtension.s_defaultMaterial;
        protected override bool Mirrored => true;

        protected override void Fill(MeshBuilder mesh) => Signs?.AddSigns(mesh, Known);
    }
}
