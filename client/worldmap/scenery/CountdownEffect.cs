namespace Ordovan.GameLogic.Scene.World;

/// <summary>Writes over a place how long something there still takes.</summary>
public sealed class CountdownEffect(string id) : DynamicEffect(id, Endless)
{
    AtlasText? text;

    /// <summary>Of the text, with a place for the time.</summary>
    public required string Key { get; set; }
    /// <summary>By the server's clock.</summary>
    public required long End { get; set; }

    public override void Actived()
    {
        const int size = 30, width = 400, height = 40;
        if (text is { Alive: true }) return;
        text = new SceneObject("Countdown", gameObject.Transform) { Layer = Regin.UILayer }.Add<AtlasText>();
        (text.FontSize, text.Width, text.Height, text.Depth) = (size, width, height, int.MaxValue);
        text.Shadow = new(0, 0, 0, 0.9f);
        // Below the field, so that it stays in sight.
        text.Pivot = new(0.5f, 2);
        TileMap.SetUpright(text.Transform);
    }

    public override void Disabled()
    {
        EngineObject.Destroy(text?.Owner);
        text = null;
    }

    public override void Update(float time)
    {
        base.Update(time);
        var left = End - GameTime.GetServerTimestamp;
        if (left <= 0) Dead();
        else if (text is { Alive: true }) text.Text = API.Text.GetUIString(Key, API.Tools.ConvertSecondToDate((int)left));
    }
}
