using GuideType = Ordovan.GameLogic.Service.GuideDataService.GuideType;

namespace Ordovan.GameLogic.Service;

/// <summary>
/// A step of a tutorial. The columns of the table Guide mean something else for each kind of step. That is why
/// <see cref="Read"/> translates each row into the class for its kind, and all other code only uses these classes.
/// </summary>
public abstract class GuideStep(GuidestepInfo row)
{
    /// <summary>The number of the step in its tutorial, starting at 1.</summary>
    public int Index { get; } = row.Index;

    /// <summary>Whether the buttons of the main screen are hidden during this step.</summary>
    public bool HidesMainPanel { get; } = row.HideMainPanel;

    /// <summary>Translates a row of the table.</summary>
    public static GuideStep Read(GuidestepInfo row) =>
        (GuideType)row.GuideType switch
        {
            GuideType.NULL => new EmptyStep(row),
            GuideType.Dialogue => new DialogueStep(row),
            GuideType.Click => new ClickStep(row),
            GuideType.Slide => new DragStep(row),
            GuideType.InnerBuild => new PlotStep(row),
            GuideType.NPC => new CityPersonStep(row),
            GuideType.FightScene => new FightStep(row),
            GuideType.ChangeScene => new SceneChangeStep(row),
            GuideType.WorldMap => new MapStep(row),
            GuideType.CreateArmy when row.PanelName.Length == 0 => new PlaceArmyStep(row),
            GuideType.CreateArmy => new MarchStep(row),
            _ => new UnknownStep(row),
        };

    protected static Vector2? NullIfZero(Vector2 value) => value == default ? null : value;
}

// ---------- steps that wait for something

/// <summary>A step without content. It only tells the server how far the player is.</summary>
public sealed class EmptyStep(GuidestepInfo row) : GuideStep(row);

/// <summary>A step of a kind that doesn't exist, because of a mistake in the table.</summary>
public sealed class UnknownStep(GuidestepInfo row) : GuideStep(row)
{
    public int GuideType { get; } = row.GuideType;
}

/// <summary>A conversation. The step ends when its window closes.</summary>
public sealed class DialogueStep(GuidestepInfo row) : GuideStep(row)
{
    public int DialogueID { get; } = Tolerant.Int(row.GuideValue);
}

/// <summary>A step that waits until the battle on the screen is over.</summary>
public sealed class FightStep(GuidestepInfo row) : GuideStep(row);

/// <summary>A step that waits until the next scene is open.</summary>
public sealed class SceneChangeStep(GuidestepInfo row) : GuideStep(row);

// ---------- steps with a target that the player must use

/// <summary>A step that points at a target on the screen, and waits for the player.</summary>
public abstract class TargetStep(GuidestepInfo row) : GuideStep(row)
{
    /// <summary>
    /// Whether the player can click nothing but the target. Otherwise they can click everything, and any click ends the
    /// step.
    /// </summary>
    public bool BlocksOtherClicks { get; } = row.Mask;

    /// <summary>The key of the text beside the target, or "" for none.</summary>
    public string TextKey { get; } = row.Desc;

    /// <summary>The corner of the target where the pointing hand is shown.</summary>
    public GuideDirection HandCorner { get; } = (GuideDirection)row.GuideDirection;

    /// <summary>
    /// The position of the button that ends the tutorial, or null for its usual position. Only set if the button would
    /// cover something there.
    /// </summary>
    public Vector2? SkipButtonPosition { get; } = NullIfZero(row.SkipPos);

    /// <summary>How many seconds the target must be visible before the step points at it.</summary>
    public float DelaySeconds { get; } = row.DelayedTime;
}

/// <summary>A step whose target is in a window.</summary>
public abstract class WindowStep(GuidestepInfo row) : TargetStep(row)
{
    const string HeroListPath = "UI/GeneralScrollView/ViewPort/Content";

    /// <summary>The class of the window.</summary>
    public string PanelName { get; } = row.PanelName;

    /// <summary>The path of the button in the window, or of a list whose first button is meant.</summary>
    public string ButtonPath { get; } = row.ButtonPath;

    /// <summary>Whether the path leads to the list of heroes. The step then points at a hero without an army.</summary>
    public bool IsInHeroList { get; } = row.ButtonPath.Contains(HeroListPath, StringComparison.Ordinal);
}

/// <summary>A step in which the player must click a button.</summary>
public sealed class ClickStep(GuidestepInfo row) : WindowStep(row)
{
    /// <summary>The middle of the frame on the window's canvas, or null for the middle of the button.</summary>
    public Vector2? FrameMiddle { get; } = NullIfZero(row.Pos);

    /// <summary>The size of the frame, or null for the size of the button.</summary>
    public Vector2? FrameSize { get; } = NullIfZero(row.Size);
}

/// <summary>
/// A step in which the player must drag something, such as a hero, to another place in the same window.
/// </summary>
public sealed class DragStep(GuidestepInfo row) : WindowStep(row)
{
    /// <summary>The path of the object where the player must drop it.</summary>
    public string DropPath { get; } = row.GuideValue;
}

/// <summary>A step whose target is in the city's scene.</summary>
public abstract class CityStep(GuidestepInfo row) : TargetStep(row)
{
    /// <summary>The distance from the target to the middle of the frame, on the canvas.</summary>
    public Vector2 FrameOffset { get; } = row.Pos;

    /// <summary>The size of the frame, or null for the target's own size.</summary>
    public Vector2? FrameSize { get; } = NullIfZero(row.Size);
}

/// <summary>A step in which the player must click a plot of the city, or the building on it.</summary>
public sealed class PlotStep(GuidestepInfo row) : CityStep(row)
{
    public int PlotID { get; } = Tolerant.Int(row.GuideValue);
}

/// <summary>A step in which the player must click a person who lives in the city.</summary>
public sealed class CityPersonStep(GuidestepInfo row) : CityStep(row)
{
    // The column contains two numbers, and the second one isn't used.
    public int NpcID { get; } = Tolerant.Int(row.GuideValue.Split(',')[0]);
}

/// <summary>A step in which the player must click a place on the world map.</summary>
public sealed class MapStep(GuidestepInfo row) : TargetStep(row)
{
    const int DefaultFrameSize = 100;

    /// <summary>The middle of the frame, from the middle of the screen.</summary>
    public Vector2 FrameMiddle { get; } = row.Pos;
    public Vector2 FrameSize { get; } = NullIfZero(row.Size) ?? new(DefaultFrameSize);
}

// ---------- steps with an army on the map, which the player only watches

/// <summary>
/// A step with an army that doesn't exist on the server. All its tiles are relative to the player's main city.
/// </summary>
public abstract class ArmyStep(GuidestepInfo row) : GuideStep(row)
{
    /// <summary>The tile where the army stands at the beginning of the step.</summary>
    public Vector2 Tile { get; } = row.Pos;
}

/// <summary>A step that places an army on the map.</summary>
public sealed class PlaceArmyStep(GuidestepInfo row) : ArmyStep(row)
{
    const string Enemy = "1";

    /// <summary>A tile in the direction that the army faces.</summary>
    public Vector2 FacedTile { get; } = row.Size;
    public bool IsEnemy { get; } = row.ButtonPath == Enemy;

    /// <summary>The army that is shown if the player's city looks European.</summary>
    public GuideArmy ArmyOfEuropeanCity { get; } = GuideArmy.Read(row, isEuropeanCity: true);

    /// <summary>The army that is shown if the player's city looks Chinese.</summary>
    public GuideArmy ArmyOfChineseCity { get; } = GuideArmy.Read(row, isEuropeanCity: false);
}

/// <summary>The soldiers of an army in a tutorial.</summary>
/// <param name="Soldiers">The kinds of the soldiers. Empty if the table's list is invalid.</param>
/// <param name="IsEuropean">Whether the soldiers look European.</param>
public sealed record GuideArmy(GameDefine.SoldierType[] Soldiers, bool IsEuropean)
{
    // Numbers in this range in the list of soldiers aren't soldiers, but a march style.
    const int FirstMarchStyle = 300;
    const int LastMarchStyle = 399;

    /// <summary>The march style whose figure leads the army, or 0 for none.</summary>
    public int MarchStyle =>
        Soldiers
            .Select(static type => (int)type)
            .FirstOrDefault(static number => number is >= FirstMarchStyle and <= LastMarchStyle);

    public static GuideArmy Read(GuidestepInfo row, bool isEuropeanCity) =>
        new(ReadSoldiers(row.GuideValue, isEuropeanCity), ReadLook(row.Desc, isEuropeanCity));

    /// <summary>
    /// Parses the list of soldiers. It contains either three kinds, or five. Of five, the fourth is only used for
    /// Chinese cities, and the fifth for European ones.
    /// </summary>
    static GameDefine.SoldierType[] ReadSoldiers(string list, bool isEuropeanCity)
    {
        var types = list.Split(',', StringSplitOptions.RemoveEmptyEntries)
            .Select(static type => (GameDefine.SoldierType)Tolerant.Int(type))
            .ToArray();
        return types.Length switch
        {
            3 => types,
            5 => [types[0], types[1], types[2], isEuropeanCity ? types[4] : types[3]],
            _ => [],
        };
    }

    /// <summary>
    /// Returns whether the soldiers look European. They match the player's city, unless the column sets the look for
    /// Chinese and for European cities, like "Asia;Euro".
    /// </summary>
    static bool ReadLook(string looks, bool isEuropeanCity)
    {
        if (looks.Split(';') is not [var lookForChineseCity, var lookForEuropeanCity])
            return isEuropeanCity;
        return isEuropeanCity ? lookForEuropeanCity == "Euro" : lookForChineseCity != "Asia";
    }
}

/// <summary>
/// A step that lets an army march, and shows its battle when it arrives. An earlier step has placed the army.
/// </summary>
public sealed class MarchStep(GuidestepInfo row) : ArmyStep(row)
{
    /// <summary>The name of the battle, which is a file below content/battle/guide.</summary>
    public string BattleName { get; } = row.PanelName;
    public Vector2 GoalTile { get; } = Tolerant.Vector2(row.GuideValue);
    public int MarchSeconds { get; } = Math.Max(1, Tolerant.Int(row.ButtonPath));

    /// <summary>Whether the march's line is red, not green. The table marks this with a march of one second.</summary>
    public bool HasRedLine => MarchSeconds == 1;
}

/// <summary>The corner of a target where the tutorial's pointing hand is shown.</summary>
public enum GuideDirection
{
    None,
    LeftTop,

    /// <summary>The lower left corner.</summary>
    LeftBotton,

    /// <summary>The lower right corner.</summary>
    RightBotton,
    RightTop,
}
