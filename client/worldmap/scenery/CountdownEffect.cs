namespace Ordovan.GameLogic.Scene.World;

/// <summary>Writes over a place how long something there still takes.</summary>
public sealed class CountdownEffect(string id) : DynamicEffect(id, Endless)
{
    AtlasText? text;

    /// <summary>Of the text, with a place for the time.</summary>
    public required string Key { get; set; }
    /// <summary>Buildings have a name there already.</summary>
    public bool BelowName { get; init; }
    /// <summary>By the server's clock.</summary>
    public required long End { get; set; }

    public override void Actived()
    {
        if (text is { Alive: true }) return;
        text = MapText.Add("Countdown", gameObject.Transform);
        text.Depth = int.MaxValue;
        // Below the field, so that it stays in sight.
        text.Pivot = new(0.5f, BelowName ? 5 : 2);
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
