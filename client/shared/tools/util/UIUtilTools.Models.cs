using System.Diagnostics.CodeAnalysis;

namespace Ordovan.GameLogic.Tools;

// Functions that show soldiers, armies and ships in panels, as images or animated.
public sealed partial class UIUtilTools
{
    const float DefaultSoldierScale = 10;
    const float WindowScale = 7;
    const float MarchScale = 100;
    const float BoatScale = 0.5f;
    const float MarchSpeed = 1.6f;
    const int LongTypeDigits = 5;

    /// <summary>
    /// Shows the icon of a soldier. "00" in its name is replaced with the soldier's type, without the first digit if
    /// the type has five.
    /// </summary>
    public void SetSoldierModleIcon(CImage? image, string subType, string iconName, bool nativeSize)
    {
        if (subType.Length == LongTypeDigits)
            subType = subType[1..];
        ShowSoldier(image, iconName.Replace("00", subType), nativeSize);
    }

    /// <summary>
    /// Shows an animated soldier instead of the parent's image. From time to time the soldier demonstrates an attack.
    /// </summary>
    /// <param name="depth">The sorting order right above which the soldier is drawn.</param>
    public void SetSoldierModleIcon(SceneObject? parent, int subType, int depth)
    {
        if (!IsAlive(parent))
            return;
        if (parent.Get<CImage>() is { } image)
            image.Enabled = false;
        if (
            parent.Transform.Count > 0
            || Tables.Get<DSubSoldierTypeInfoSer>()?.GetSoldierDataByType(subType) is not { } soldier
        )
            return;
        var scale = soldier.UISoldierScale > 0 ? soldier.UISoldierScale : DefaultSoldierScale;
        Helper.Asset.LoadAssetAsync<SceneObject>(
            $"{ResourceDefine.SoldierModel}{soldier.BattleModel}_Blue",
            (asset, _, _) =>
            {
                // Another call for the same parent may have finished earlier.
                if (asset is not SceneObject template || !parent.Alive || parent.Transform.Count > 0)
                    return;
                if (Helper.Asset.Instantiate(template, parent.Transform) is not { } model)
                    return;
                PutInto(model, new(soldier.SoldierInfoPanelUIOffset, 0), scale * WindowScale);
                var actor = new ActorController(model.Get<MultidireData>());
                actor.Init();
                actor.Play(ActorController.CHARACTER_STAND);
                actor.SetOrderInLayer(depth + 1);
                actor.SetSortingLayerName(GameLayerSortDefine.Layer_Normal);
                model.SetActive(true);
                model.Get<SpriteRenderer>()?.Run(Drill(actor));
            }
        );
    }

    /// <summary>Lets a soldier stand, and from time to time attack.</summary>
    static IEnumerator<Wait?> Drill(ActorController actor)
    {
        const float pauseSeconds = 2.5f;
        const float attackSeconds = 1;
        while (true)
        {
            yield return Wait.RealSeconds(pauseSeconds);
            actor.Play(ActorController.CHARACTER_ATTACK);
            yield return Wait.RealSeconds(attackSeconds);
            actor.Play(ActorController.CHARACTER_STAND);
        }
    }

    /// <summary>Shows an animated ship. Returns null if the parent already shows it or there is no such ship.</summary>
    /// <param name="sortingLayer">Has no effect, because the ship ends up in the layer "High".</param>
    public BoatController? SetBoatModelIcon(
        SceneObject? parent,
        float x,
        float y,
        float z,
        int marchKind,
        int level,
        string animationName,
        string sortingLayer
    )
    {
        var name = $"{marchKind}_{level}";
        if (!IsAlive(parent) || parent.Transform.Find(name) is not null)
            return null;
        var boat = new BoatController(parent, new(x, y, z), marchKind, level, sortingLayer);
        if (boat.gameObject is not { } model)
            return null;
        model.Transform.SetParent(parent.Transform, keepWorld: false);
        model.Name = name;
        PutInto(model, new(x, y, z), BoatScale);
        boat.SetSpeed(MarchSpeed);
        boat.Init();
        boat.Play(animationName, GameDefine.Direction.Down_Right);
        boat.SetSortingLayerName(GameLayerSortDefine.Layer_High);
        return boat;
    }

    /// <summary>
    /// Shows an animated army, as on the world map. Returns null if the parent already shows it or there is no such
    /// army.
    /// </summary>
    /// <param name="self">Has no effect.</param>
    /// <param name="sortingLayer">Has no effect, because the army ends up in the layer "High".</param>
    public MapArmyController? SetMarchModleIcon(
        SceneObject? parent,
        bool self,
        int marchKind,
        int level,
        string animationName,
        string sortingLayer,
        int sortingOrder
    )
    {
        var name = $"{marchKind}_{level}";
        if (!IsAlive(parent) || parent.Transform.Find(name) is not null)
            return null;
        var army = new MapArmyController(self, marchKind, level, parent.Transform, sortingLayer, sortingOrder);
        if (army.gameObject is not { } model)
            return null;
        model.Name = name;
        PutInto(model, Vector3.Zero, MarchScale);
        army.SetSpeed(MarchSpeed);
        army.Init();
        army.Play(GameDefine.Direction.Down);
        army.Play(animationName);
        army.SetSortingLayerName(GameLayerSortDefine.Layer_High);
        army.SetActive(true);
        return army;
    }

    static bool IsAlive([NotNullWhen(true)] SceneObject? target) => target is { Alive: true };

    static void ShowSoldier(CImage? image, string spriteName, bool nativeSize)
    {
        if (image is not { Alive: true })
            return;
        image.ChangeSprite(spriteName);
        if (nativeSize)
            image.NativeSize();
    }

    static void PutInto(SceneObject model, Vector3 position, float scale)
    {
        model.Transform.LocalPosition = position;
        model.Transform.LocalRotation = Quaternion.Identity;
        model.Transform.LocalScale = new(scale);
        API.Tools.SetLayer(model, "UI");
    }

    // ---------- not in use

    public void SetSoldierModleIcon(CImage? image, int subType, bool nativeSize)
    {
        if (Tables.Get<DSubSoldierTypeInfoSer>()?.GetSoldierDataByType(subType) is { } soldier)
            ShowSoldier(image, soldier.BattleModel, nativeSize);
    }
}
