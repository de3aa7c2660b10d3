namespace Ordovan.GameLogic.Scene.World;

/// <summary>A line of text on the map, with a small icon before it, such as that of a harbour.</summary>
sealed class MapLine(string name, Transform parent)
{
    const int IconSize = 30;
    const int Gap = 6;
    const int IconDepth = -1;

    readonly AtlasText text = MapText.Add(name, parent);
    TexturePicture? icon;

    public bool Alive => text.Alive;

    /// <summary>Shows a text, with an icon before it.</summary>
    /// <param name="iconName">The name of the icon's sprite on the cities' sheet. Empty for none.</param>
    public void Show(string newText, string iconName, Color color, Vector3 place)
    {
        if (text.Text != newText)
            text.Text = newText;
        text.Transform.LocalScale = new(MapText.Scale, MapText.Scale, 1);
        text.Color = color;
        text.Transform.LocalPosition = place;
        var sprite = newText.Length == 0 ? null : MapSprites.GetSheet(MapSprites.Cities).GetValueOrDefault(iconName);
        if (icon is null && sprite is null)
            return;
        icon ??= new SceneObject("Sign", text.Transform) { Layer = Regin.UILayer }.Add<TexturePicture>();
        icon.Owner.SetActive(sprite is not null);
        if (sprite is null)
            return;
        icon.Texture = sprite.Texture;
        icon.Uv = sprite.Uv;
        icon.Width = IconSize;
        icon.Height = IconSize;
        icon.Depth = IconDepth;
        icon.Color = color;
        icon.Transform.LocalPosition = new(-(text.TextWidth + IconSize) / 2 - Gap, 0, 0);
    }

    public void Destroy() => EngineObject.Destroy(text.Owner);
}
