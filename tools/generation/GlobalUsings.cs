global using System.Numerics;
global using Common;
global using Engine;
global using graphs;
global using Ordovan.GameLogic.Scene.World;
global using Ordovan.GameLogic.Tools;
