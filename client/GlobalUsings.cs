global using Common;
global using Engine;
global using Ordovan.Core.Helpers;
global using Ordovan.GameLogic;
global using Ordovan.GameLogic.Chat;
global using Ordovan.GameLogic.Event;
global using Ordovan.GameLogic.GameFuncSwitch;
global using Ordovan.GameLogic.Manager;
global using Ordovan.GameLogic.Net;
global using Ordovan.GameLogic.Rank;
global using Ordovan.GameLogic.RedPoint;
global using Ordovan.GameLogic.Service;
global using Ordovan.GameLogic.Tools;
global using Ordovan.GameLogic.UI;
global using System.Numerics;

// The namespace of the quests hides the framework's class of that name.
global using AsyncTask = System.Threading.Tasks.Task;
