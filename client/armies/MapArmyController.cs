namespace Ordovan.GameLogic.Scene.World;

/// <summary>A shell: answers empty until marches are shown. One soldier of a march.</summary>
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

/// <summary>A shell: answers empty until marches are shown. The ship that carries one.</summary>
public sealed class BoatController : CharacterController
{
    public BoatController(SceneObject parent, Vector3 position, int marchKind, int level, string sortingLayer) => Shell.Note("Marches");

    public MarchAttackManager? attackManager;

    public SceneObject? gameObject => null;
    public bool Play(string animationName, GameDefine.Direction direction) => false;
}

/// <summary>Where the soldiers of a march strike.</summary>
public sealed class MarchAttackManager;
