namespace Ordovan.GameLogic.Scene.World;

/// <summary>
/// The countdowns below a place on the map, one in each line, such as the time until a building is finished.
/// </summary>
public sealed class CountdownEffect(string id) : DynamicEffect(id, Endless)
{
    // Distances from the place in text heights. The first line stays below the field, and also below its name if that
    // is shown.
    const float BelowField = 2;
    const float BelowName = 3.5f;
    const float LineHeight = 1.2f;

    readonly List<AtlasText> texts = [];
    (long Second, List<WorkLeft>? Of) lastWritten;

    /// <summary>The countdowns to show, one in each line.</summary>
    public required List<WorkLeft> Work { get; set; }
    public required IntVector2 Place { get; init; }

    public override void Actived() { }

    public override void Disabled()
    {
        foreach (var text in texts)
            EngineObject.Destroy(text.Owner);
        texts.Clear();
    }

    public override void Update(float time)
    {
        base.Update(time);
        var now = GameTime.GetServerTimestamp;
        // Within the same second the text stays the same, so update only its position.
        if (texts.Count == 0 || lastWritten != (now, Work))
            WriteTexts(now);
        SetBelowNames();
    }

    /// <summary>Writes the time that is left for each work. If none is left, the effect ends.</summary>
    void WriteTexts(long now)
    {
        lastWritten = (now, Work);
        var unfinishedWork = Work.FindAll(work => work.End > now);
        if (unfinishedWork.Count == 0)
            Dead();
        while (texts.Count < unfinishedWork.Count)
            texts.Add(AddLine());
        for (var line = 0; line < texts.Count; line++)
            texts[line].Text = line < unfinishedWork.Count ? WriteTimeLeft(unfinishedWork[line], now) : "";
    }

    static string WriteTimeLeft(WorkLeft work, long now)
    {
        var timeLeft = API.Text.GetUIString(work.Key, Countdown.Write((int)(work.End - now)));
        return work.Armies > 0 ? API.Text.GetUIString("UI_BuildArmies", timeLeft, work.Armies) : timeLeft;
    }

    AtlasText AddLine()
    {
        var text = MapText.Add("Countdown", gameObject.Transform);
        text.Depth = int.MaxValue;
        TileMap.SetUpright(text.Transform);
        return text;
    }

    void SetBelowNames()
    {
        var firstLine = GetFirstLinePosition();
        for (var line = 0; line < texts.Count; line++)
        {
            if (texts[line].FontSize != MapText.ScaledSize(MapText.Size))
                texts[line].FontSize = MapText.ScaledSize(MapText.Size);
            var pivot = new Vector2(0.5f, firstLine + line * LineHeight * MapText.Scale);
            if (texts[line].Pivot != pivot)
                texts[line].Pivot = pivot;
        }
    }

    /// <summary>
    /// Returns where the first line begins. It stays below a building's names, which move down when the building grows.
    /// </summary>
    float GetFirstLinePosition()
    {
        if (MapCity.Get(Place.x, Place.y)?.NextLineHeight is { } belowBuildingNames)
            return 0.5f - belowBuildingNames / MapText.Height;
        var isNamed = WorldMapManager.Instance.GetTileByDataCoord(Place.x, Place.y)?.IsNamed == true;
        return isNamed ? BelowName : BelowField;
    }
}
