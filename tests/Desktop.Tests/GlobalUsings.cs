global using Engine.Basics;
global using Engine.Scenes;
