/*
 * Plays a ship's movement and then its attack, and reads the results from the scene: the lean from
 * the angle of the ship's first child, the shot from an arrow that appears.
 */
using System.Numerics;
using ClientTests;
using Engine;
using Ordovan.GameLogic;
using Ordovan.GameLogic.Scene.World;
using Ordovan.Launch.Define;
using Xunit;

/// <summary>Tests of the ships that carry marching armies.</summary>
public sealed class ShipTests : GameTest
{
    [Fact]
    public void A_ship_leans_to_where_it_goes_and_shoots_while_it_fights()
    {
        StartGame();
        API.GlobalPool.Init();
        var ship = new BoatController(
            new SceneObject("Sea"),
            position: default,
            marchKind: 0,
            level: 1,
            sortingLayer: "High"
        );
        ship.Init();
        // This goal lies to the right, ten degrees upwards.
        ship.Play(Vector3.Zero, new Vector3(10, 1.763f, 0));
        // The angle is atan(1.763 / 10), which is ten degrees only after rounding.
        Assert.Equal(
            (GameDefine.Direction.Right, 10),
            (ship.direction, MathF.Round(ship.gameObject!.Transform[0].LocalAngles.Z))
        );
        // Without this check, an arrow from mere sailing could pass for one of the attack.
        Assert.Null(SceneObject.Find("Arrow(Clone)"));
        ship.Play(Vector3.Zero, new Vector3(10, 0, 0), MapArmyController.ARMY_ATTACK);
        Assert.True(StepsUntil(static () => SceneObject.Find("Arrow(Clone)") != null));
        ship.Destroy();
    }
}
