namespace Ordovan.GameLogic.Scene.World;

/// <summary>A line of text on the map, with a small icon before it, such as that of a harbour.</summary>
sealed class MapLine(string name, Transform parent)
{
    const int SignSize = 30;
    const int Gap = 6;
    const int BelowTexts = -1;

    readonly AtlasText text = MapText.Add(name, parent);
    TexturePicture? sign;

    public bool Alive => text.Alive;

    /// <summary>Shows a text, with an icon before it.</summary>
    /// <param name="sign">The name of the icon's sprite on the cities' sheet. Empty for none.</param>
    public void Show(string words, string sign, Color color, Vector3 place)
    {
        if (text.Text != words)
            text.Text = words;
        text.Transform.LocalScale = new(MapText.Scale, MapText.Scale, 1);
        text.Color = color;
        text.Transform.LocalPosition = place;
        var picture = words.Length == 0 ? null : MapSprites.GetSheet(MapSprites.Cities).GetValueOrDefault(sign);
        if (this.sign is null && picture is null)
            return;
        this.sign ??= new SceneObject("Sign", text.Transform) { Layer = Regin.UILayer }.Add<TexturePicture>();
        this.sign.Owner.SetActive(picture is not null);
        if (picture is null)
            return;
        this.sign.Texture = picture.Texture;
        this.sign.Uv = picture.Uv;
        this.sign.Width = SignSize;
        this.sign.Height = SignSize;
        this.sign.Depth = BelowTexts;
        this.sign.Color = color;
        this.sign.Transform.LocalPosition = new(-(text.TextWidth + SignSize) / 2 - Gap, 0, 0);
    }

    public void Destroy() => EngineObject.Destroy(text.Owner);
}
