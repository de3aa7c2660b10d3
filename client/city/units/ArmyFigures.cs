/*
 * Builds groups of soldier figures under a common root object and moves them as one formation. A
 * subclass's Create first makes the root with CreateRoot and then calls Add for each soldier,
 * which collects the controllers in armyControllers. Play and Destroy work through that list.
 * Marching armies also own the line of their path, while standing groups can be turned by a
 * direction alone. Create only appends to the list, so Destroy has to come before a second Create
 * on the same object.
 */
using Direction = Ordovan.Launch.Define.GameDefine.Direction;
using SoldierType = Ordovan.Launch.Define.GameDefine.SoldierType;

namespace Ordovan.Logic.InnerCity;

/// <summary>Soldiers in the city who keep their formation while they turn and march.</summary>
public abstract class SoldiersOfCity : ArmyObject
{
    /// <summary>
    /// Whether the soldiers look like the player's own. In the city all of them do, also those of other players.
    /// </summary>
    const bool AreOwn = true;

    protected readonly List<InnerCityArmyController> armyControllers = [];

    public SceneObject? gameObject { get; protected set; }

    protected SceneObject CreateRoot(string name, Transform parent)
    {
        var root = new SceneObject(name, parent);
        root.Transform.LocalScale = Vector3.One;
        return gameObject = root;
    }

    /// <summary>
    /// Needs the root from CreateRoot, because the figure is attached to it. A soldier without a
    /// figure is left out of the list, which is why Play can use gameObject without a check.
    /// </summary>
    protected void Add(SoldierType type, string name, Vector3 position)
    {
        var soldier = new InnerCityArmyController(AreOwn, type) { formationPos = position };
        if (soldier.gameObject is not { } figure)
            return;
        figure.Name = name;
        figure.Transform.SetParent(gameObject!.Transform, keepWorld: false);
        figure.Transform.LocalPosition = position;
        figure.Transform.Rotation = Quaternion.Identity;
        soldier.Init();
        soldier.AutoPlay();
        if (figure.Get<SpriteRenderer>() is { } sprite)
        {
            sprite.Color = Colors.White;
            sprite.SortingLayer = "High";
        }
        armyControllers.Add(soldier);
    }

    /// <summary>Turns the whole formation, so that its first column stays in front.</summary>
    public override void Play(Vector3 start, Vector3 end)
    {
        // The columns are laid out along the x axis with the first at the largest x, so one
        // rotation about z turns them all. At 90 degrees, a soldier at (0.2, 0.15) moves to
        // (-0.15, 0.2).
        var rotation = Quaternion.CreateFromAxisAngle(
            Vector3.UnitZ,
            float.DegreesToRadians(MathTools.GetAngle(start, end))
        );
        foreach (var soldier in armyControllers)
        {
            soldier.Play(start, end);
            // Starts from the unturned formationPos and not from the current position. Otherwise
            // the turns of successive calls would add up.
            soldier.gameObject!.Transform.LocalPosition = Vector3.Transform(soldier.formationPos, rotation);
        }
    }

    /// <summary>
    /// Passes the animation on but leaves the local positions alone, so the formation isn't turned
    /// here.
    /// </summary>
    public override void Play(Vector3 start, Vector3 end, string animation)
    {
        foreach (var soldier in armyControllers)
            soldier.Play(start, end, animation);
    }

    public virtual void Destroy()
    {
        foreach (var soldier in armyControllers)
            soldier.Destroy();
        armyControllers.Clear();
        EngineObject.Destroy(gameObject);
        gameObject = null;
    }
}

/// <summary>
/// An army that marches through the city in columns of three soldiers. All soldiers of a column are of the same kind.
/// </summary>
public sealed class InnerArmyObject : SoldiersOfCity
{
    const float Spacing_x = 0.2f;
    const float Spacing_y = 0.15f;
    const float FootManWidth = 0.03f;
    const float ArcherWidth = 0.03f;
    const float RiderWidth = 0.06f;
    const int Columns = 3;
    const int SoldiersPerColumn = 3;

    public PathLine? path { get; set; }
    public LineRenderer? lineRenderer => path?.lineRender;

    public void Create(string ArmyUID, Transform parent, SoldierType[] soldierTypes)
    {
        CreateRoot(ArmyUID, parent);
        var x = Spacing_x;
        // Take counts the entries before the check of their type. An unsupported type among the
        // first three therefore costs a column, but leaves no gap, because x only moves on after a
        // column has been placed.
        foreach (var type in soldierTypes.Take(Columns))
        {
            if (
                type
                is not (
                    SoldierType.SOLDIER_TYPE_FOOTMAN
                    or SoldierType.SOLDIER_TYPE_RIDER
                    or SoldierType.SOLDIER_TYPE_ARCHER
                )
            )
                continue;
            // The rows lie at y = 0.15, 0 and -0.15, so the column is centred on the root.
            for (var row = 0; row < SoldiersPerColumn; row++)
                Add(type, $"{(int)type}_{row}", new(x, (1 - row) * Spacing_y, 0));
            // The next column stands farther back by the spacing plus the width of the kind just
            // placed. With footmen, riders and archers, the columns are at x = 0.2, -0.03 and
            // -0.29.
            x -=
                Spacing_x
                + type switch
                {
                    SoldierType.SOLDIER_TYPE_RIDER => RiderWidth,
                    SoldierType.SOLDIER_TYPE_ARCHER => ArcherWidth,
                    _ => FootManWidth,
                };
        }
        API.Tools.SetLayer(gameObject!, MainCityScene.Layer);
    }

    public override void Destroy()
    {
        base.Destroy();
        // The army owns its path line and destroys it too, so two armies must not share one. The
        // line may already be gone, hence the check.
        if (path is { Alive: true })
            EngineObject.Destroy(path.Owner);
        path = null;
    }
}

/// <summary>Soldiers who stand in one place.</summary>
public class InnerStaticObject : SoldiersOfCity
{
    /// <summary>The corners of the area that the soldiers cover.</summary>
    public List<Vector3> Points { get; } = [];

    public virtual void Create(Transform parent) { }

    public override void Play(Direction direction)
    {
        foreach (var soldier in armyControllers)
            soldier.Play(direction);
    }
}

/// <summary>A formation of three rows with three soldiers each.</summary>
public sealed class InnerFormationObject : InnerStaticObject
{
    const float Spacing_x = 0.3f;
    const float Spacing_y = 0.15f;
    const int SoldiersPerSide = 3;

    public override void Create(Transform parent)
    {
        CreateRoot(nameof(InnerFormationObject), parent);
        Points.Clear();
        var type = API.Role.HasEuropeanCity ? SoldierType.SOLDIER_TYPE_FOOTMAN : SoldierType.SOLDIER_TYPE_LANCER;
        for (var column = 0; column < SoldiersPerSide; column++)
        for (var row = 0; row < SoldiersPerSide; row++)
        {
            var position = new Vector3((1 - column) * Spacing_x, (1 - row) * Spacing_y, 0);
            // Only the outer columns and rows give corners: (0.3, 0.15), (0.3, -0.15), (-0.3,
            // 0.15) and (-0.3, -0.15), in this order. That isn't the order of a walk around the
            // outline.
            if (column != 1 && row != 1)
                Points.Add(position);
            Add(type, $"{column}_{row}", position);
        }
        foreach (var soldier in armyControllers)
        {
            soldier.Play(SceneNpcController.CHARACTER_STAND);
            if (soldier.gameObject?.Get<SpriteRenderer>() is { } sprite)
            {
                sprite.SortingLayer = CityDepth.Layer;
                // Replaces the "High" layer from Add, so that the soldiers are sorted among the
                // city's other objects. Each one gets its own order from the height of its feet.
                // The sum leaves out the root's own offset, so it would have to be added here if
                // the root were ever moved away from its parent's origin.
                sprite.SortingOrder = CityDepth.Of(parent.Position.Y + soldier.formationPos.Y - PathingObject.Feet);
            }
        }
        API.Tools.SetLayer(gameObject!, MainCityScene.Layer);
    }
}
