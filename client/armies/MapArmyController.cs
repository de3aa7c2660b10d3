namespace Ordovan.GameLogic.Scene.World;

/// <summary>A soldier of a march on the map.</summary>
public sealed class MapArmyController : CharacterController
{
    public MapArmyController(bool self, int marchKind, int level, Transform? parent, string sortingLayer, int sortingOrder) => Shell.Note("Marches");

    public enum AttackType { Melee, Remote }

    public AttackType attackType;
    public MarchAttackManager? attackManager;
    public GameDefine.Direction direction;

    /// <summary>None as long as there are no marches.</summary>
    public SceneObject? gameObject => null;
    public void SetActive(bool on) { }
}

/// <summary>The ship that carries a march.</summary>
public sealed class BoatController : CharacterController
{
    public BoatController(SceneObject parent, Vector3 position, int marchKind, int level, string sortingLayer) => Shell.Note("Marches");

    public MarchAttackManager? attackManager;

    public SceneObject? gameObject => null;
    public bool Play(string animationName, GameDefine.Direction direction) => false;
}

/// <summary>Where the soldiers of a march strike.</summary>
public sealed class MarchAttackManager;
