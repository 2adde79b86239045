global using Engine.Basics;
